// The open water behind the showcase's fish: bright towards the surface, with slow shafts of light and blurred specks.
@property float screenScale 1
@include Mesh.glsl
@include World.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
float Hash(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

// One disc in some of the cells of a grid that drifts upwards.
float Specks(vec2 place, float cells, float speed) {
    vec2 grid = place * cells - vec2(0.3, 1.0) * sceneTime * speed;
    vec2 cell = floor(grid);
    vec2 centre = 0.25 + 0.5 * vec2(Hash(cell), Hash(cell + 17.0));
    float radius = mix(0.06, 0.2, Hash(cell + 41.0));
    return step(0.62, Hash(cell + 5.0)) * Hash(cell + 9.0) * (1.0 - smoothstep(0.55 * radius, radius, distance(fract(grid), centre)));
}

void main() {
    // x runs from -1 to 1 across the stage, and y from 0 at its floor to 1 at its top.
    vec2 across = (worldPosition.xy - waterMin.xy) / waterSize.xy;
    vec2 place = vec2(2.0 * across.x - 1.0, across.y);
    vec2 square = worldPosition.xy / waterSize.x;

    vec3 color = mix(vec3(0.005, 0.03, 0.09), vec3(0.015, 0.17, 0.31), smoothstep(-0.15, 0.65, place.y));
    vec2 fromSun = (place - vec2(-0.4, 1.75)) * vec2(1.0, 1.1);
    float glow = exp(-1.15 * dot(fromSun, fromSun));
    color += vec3(0.30, 0.88, 0.86) * glow;

    float bearing = atan(fromSun.x, 0.8 - fromSun.y);
    float shafts = textureLod(waterNoise, vec2(1.1 * bearing + 0.008 * sceneTime, 0.006 * sceneTime), 0.0).g +
                   textureLod(waterNoise, vec2(0.9 * bearing - 0.006 * sceneTime, 0.37), 0.0).b;
    color += vec3(0.13, 0.27, 0.27) * smoothstep(0.85, 1.4, shafts) * exp(-1.5 * max(length(fromSun) - 0.9, 0.0));

    color += vec3(0.25, 0.5, 0.55) * (0.10 * Specks(square, 9.0, 0.03) + 0.2 * Specks(square + 3.0, 31.0, 0.07)) * (0.35 + place.y);
    color *= 1.0 - 0.3 * place.x * place.x;

    // Grain hides the steps of the gradient. It is as coarse on a large screen as on a small one.
    float grain = Hash(mod(floor(gl_FragCoord.xy / max(floor(2.0 * screenScale), 1.0)), 256.0)) - 0.5;
    result = vec4(color + 1.5 * grain / 255.0, 1);
}
