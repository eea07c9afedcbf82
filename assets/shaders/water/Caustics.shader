// The net of light that waves throw on what lies below them. The picture repeats, and moves with the world's time.
@include World.glsl

@pass 0 Caustics
@fragment
VARYING vec2 uv;
const float Turn = 6.2831853;

vec2 Random(vec2 cell, float period) {
    uvec2 bits = uvec2(mod(cell, period)) * uvec2(1597334673u, 3812015801u) + uint(period);
    bits = (bits.x ^ bits.y) * uvec2(1597334673u, 3812015801u);
    return vec2((bits ^ bits >> 15) * 2246822519u) / 4294967296.0;
}

// From 0 inside the cells around wandering points to 1 where three of them meet, for red, green and blue.
// Water bends the colours by different amounts, so each sees the borders in a slightly different place.
vec3 Net(vec2 point, float period, float time) {
    point *= period;
    vec3 closeness = vec3(0);
    vec3 nearest = vec3(0);
    for (int i = 0; i < 9; ++i) {
        vec2 cell = floor(point) + vec2(i % 3, i / 3) - 1.0;
        vec2 random = Random(cell, period);
        vec2 offset = cell + 0.5 + 0.36 * sin(time * (0.6 + 0.7 * random.yx) + Turn * random) - point;
        float reach = length(offset);
        vec3 weight = exp(-8.5 * (reach + vec3(0.009, 0, -0.009) * offset.x / max(reach, 0.1)));
        closeness += weight;
        nearest = max(nearest, weight);
    }
    return 1.5 * (1.0 - nearest / closeness);
}

// Bends the straight borders of the cells into arcs.
vec2 Bent(vec2 point, float time) {
    point += 0.022 * sin(Turn * (point.yx * vec2(3, 4) + point * vec2(1, -2)) + time * vec2(0.7, -0.6));
    return point + 0.007 * sin(Turn * (point.yx * vec2(9, 8) + point * vec2(-4, 5)) + time * vec2(-1.3, 1.1));
}

void main() {
    float time = worldTime.y;
    vec3 wide = Net(Bent(uv, time), 6.0, time);
    vec3 fine = Net(Bent(uv.yx + 0.37, time * 1.2 + 5.0), 10.0, time * 1.3);
    result = vec4(wide * wide * wide * (0.75 + 0.6 * fine) + 0.3 * fine * fine * fine, 1);
}
