// Damped waves on a grid of cells. They are thrown back at its borders.
layout(r32f) uniform image2D heights, speeds, shownHeights;
uniform float impulse[96];   // for each disturbance its place and its strength; a strength of 0 ends the list
uniform float deltaTime, damping, stiffness;

// The step in the grid's own time. A longer one would let the waves blow up.
float GridStep() { return min(34.0 * deltaTime, 1.7); }

@pass 0 Init
@compute
layout(local_size_x = 8, local_size_y = 8) in;
void main() {
    ivec2 cell = ivec2(gl_GlobalInvocationID);
    imageStore(heights, cell, vec4(0));
    imageStore(speeds, cell, vec4(0));
}

// Dents with a rim around them that holds the displaced water, so that the level stays.
@pass 1 Impulse
@compute
layout(local_size_x = 8, local_size_y = 8) in;
void main() {
    ivec2 cell = ivec2(gl_GlobalInvocationID);
    float push = 0.0;
    for (int i = 0; i < impulse.length() && impulse[i + 2] != 0.0; i += 3) {
        vec2 offset = (vec2(cell) + 0.5 - (0.5 + 0.5 * vec2(impulse[i], impulse[i + 1])) * vec2(imageSize(speeds))) / 3.0;
        float reach = dot(offset, offset);
        if (reach < 10.0) push += impulse[i + 2] * (1.0 - reach) * exp(-reach);
    }
    if (push != 0.0) imageStore(speeds, cell, imageLoad(speeds, cell) + push);
}

// Each cell is drawn towards the mean of its neighbourhood, which is left in `shownHeights` for the next kernel.
@pass 2 Step
@compute
layout(local_size_x = 8, local_size_y = 8) in;
void main() {
    ivec2 cell = ivec2(gl_GlobalInvocationID);
    float mean = 0.0;
    for (int y = -1; y <= 1; ++y) {
        for (int x = -1; x <= 1; ++x) {
            float weight = float((2 - abs(x)) * (2 - abs(y))) / 16.0;
            mean += weight * imageLoad(heights, clamp(cell + ivec2(x, y), ivec2(0), imageSize(heights) - 1)).r;
        }
    }
    float speed = imageLoad(speeds, cell).r + stiffness * (mean - imageLoad(heights, cell).r) * GridStep();
    imageStore(speeds, cell, vec4(speed * exp(-0.08 * damping * GridStep())));
    imageStore(shownHeights, cell, vec4(mean));
}

// Short waves die first, and water that a drip at the border has added drains away.
@pass 3 Resolve
@compute
layout(local_size_x = 8, local_size_y = 8) in;
void main() {
    ivec2 cell = ivec2(gl_GlobalInvocationID);
    float height = mix(imageLoad(heights, cell).r, imageLoad(shownHeights, cell).r, 0.02 * GridStep());
    height = height * exp(-0.04 * damping * GridStep()) + imageLoad(speeds, cell).r * GridStep();
    imageStore(heights, cell, vec4(height));
    imageStore(shownHeights, cell, vec4(height));
}
