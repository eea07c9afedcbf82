// Blurs the map from above, so that a single look at it gives a soft shadow. A mean and the mean of the squares say how much of the
// surroundings lies how far above a point. Both are kept for a narrow blur in red and green, and for a wide one in blue and alpha.
@include World.glsl
@include Image.glsl

#ifdef FRAGMENT
bool IsOpenWater() { return volumeMax.x > 1e5 && depthMapSize.y > 0.0; }
vec3 MapMin() { return IsOpenWater() ? depthMapMin.xyz : waterMin.xyz; }
vec3 MapSize() { return IsOpenWater() ? depthMapSize.xyz : waterSize.xyz; }

// Blurs along one axis of the map.
vec4 Blurred(vec2 axis) {
    const int Taps = 6;   // to each side
    vec2 stride = axis * 10.0 * depthMapDetail / MapSize().xz;
    vec4 sum = vec4(0);
    float weights = 0.0;
    for (int i = -Taps; i <= Taps; ++i) {
        float offset = float(i) / float(Taps);
        float weight = exp(-3.0 * offset * offset);
        sum += weight * vec4(texture(mainTexture, uv + offset * stride).xy, texture(mainTexture, uv + 4.5 * offset * stride).zw);
        weights += weight;
    }
    return sum / weights;
}
#endif

@pass 0 Gather
@fragment
// What lies below the sand casts no shadow on it, and the map doesn't hold the sand itself.
float GroundDepth() {
    if (groundSize.y <= 0.0) return 1.0;
    vec2 place = (MapMin().xz + uv * MapSize().xz - groundMin.xz) / groundSize.xz;
    float height = groundMax.y - textureLod(groundDepthMap, place, 0.0).r * groundSize.y;
    return clamp(1.0 - (height - MapMin().y) / MapSize().y, 0.0, 1.0);
}

void main() {
    float ground = GroundDepth();
    ivec2 cell = max(textureSize(mainTexture, 0) / ivec2(round(1.0 / fwidth(uv))), ivec2(1));
    ivec2 corner = ivec2(gl_FragCoord.xy) * cell;
    vec2 sum = vec2(0);
    for (int i = 0; i < 16; ++i) {
        ivec2 texel = corner + ivec2(i & 3, i >> 2) * cell / 4;
        float depth = min(texelFetch(mainTexture, texel, 0).r, ground);
        sum += vec2(depth, depth * depth);
    }
    result = sum.xyxy / 16.0;
}

@pass 1 AlongX
@fragment
void main() { result = Blurred(vec2(1, 0)); }

@pass 2 AlongZ
@fragment
void main() { result = Blurred(vec2(0, 1)); }
