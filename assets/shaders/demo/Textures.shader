// Computes the seabed demo's two textures.

// Four patterns that tile. Red: the height of sand ripples. Green: grain. Blue: the net of light below waves. Alpha: clouds.
@pass 0 Patterns
@fragment
vec2 Random(vec2 cell, float period) {
    uvec2 bits = uvec2(mod(cell, period)) * uvec2(1597334673u, 3812015801u) + uint(period);
    bits = (bits.x ^ bits.y) * uvec2(1597334673u, 3812015801u);
    return vec2((bits ^ bits >> 15) * 2246822519u) / 4294967296.0;
}

vec2 Noise(vec2 point, float period) {
    vec2 cell = floor(point * period);
    vec2 blend = smoothstep(0.0, 1.0, fract(point * period));
    return mix(mix(Random(cell, period), Random(cell + vec2(1, 0), period), blend.x),
               mix(Random(cell + vec2(0, 1), period), Random(cell + 1.0, period), blend.x), blend.y);
}

// Bright along the borders between the cells around random points.
float Net(vec2 point, float period) {
    float closeness = 0.0;
    float nearest = 0.0;
    for (int i = 0; i < 9; ++i) {
        vec2 cell = floor(point * period) + vec2(i % 3, i / 3) - 1.0;
        float weight = exp(-11.0 * distance(point * period, cell + 0.1 + 0.8 * Random(cell, period)));
        closeness += weight;
        nearest = max(nearest, weight);
    }
    return pow(1.6 * (1.0 - nearest / closeness), 2.0);
}

void main() {
    float wave = uv.y * 17.0 + uv.x * 7.0 + Noise(uv, 4.0).x * 2.2 + Noise(uv, 11.0).x * 0.7;
    float ripples = 1.0 - sqrt(0.51 + 0.5 * sin(wave * 6.2832));
    float grain = 0.6 * Noise(uv, 512.0).x + 0.4 * Noise(uv, 190.0).x;
    float net = Net(uv + 0.05 * Noise(uv, 9.0) + 0.012 * Noise(uv, 21.0), 8.0);
    float clouds = 0.55 * Noise(uv, 7.0).y + 0.3 * Noise(uv, 17.0).y + 0.15 * Noise(uv, 41.0).y;
    result = vec4(ripples * (0.4 + Noise(uv, 6.0).y), grain, net, clouds);
}

// A bright rim and a glint.
@pass 1 Bubble
@fragment
void main() {
    float radius = 2.0 * distance(uv, vec2(0.5));
    float rim = (0.1 + 0.9 * pow(radius, 4.0)) * (1.0 - smoothstep(0.88, 1.0, radius));
    float glint = 1.0 - smoothstep(0.04, 0.14, distance(uv, vec2(0.62, 0.7)));
    result = vec4(0.85, 1, 1, max(rim, glint));
}
