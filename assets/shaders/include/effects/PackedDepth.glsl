// A depth from 0 to 1 in three channels of eight bits.
vec3 PackDepth(float depth) {
    uint steps = uint(clamp(depth, 0.0, 1.0) * 16777215.0);
    return vec3(uvec3(steps >> 16, steps >> 8, steps) & 255u) / 255.0;
}

float UnpackDepth(vec3 channels) { return dot(round(channels * 255.0), vec3(65536, 256, 1)) / 16777215.0; }
