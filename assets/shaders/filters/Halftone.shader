// Dots of ink, as in a printed picture: larger where there is more of their colour.
@include Image.glsl
uniform vec4 centre;    // in pixels
uniform vec4 params;    // the distance of the dots in pixels, their size and their softness as shares of it
uniform mat4 screens;   // the rotation of each ink's screen, in the order cyan, magenta, yellow, black

#ifdef FRAGMENT
// Where the nearest dot of an ink lies, in pixels from the centre. Sets how far away it is, as a share of the dots' distance.
vec2 NearestDot(int ink, out float distance) {
    vec4 turn = transpose(screens)[ink];
    vec2 pixel = uv * mainTextureTexelSize.zw - centre.xy;
    vec2 cell = vec2(dot(turn.xy, pixel), dot(turn.zw, pixel)) / params.x;
    vec2 nearest = floor(cell) + 0.5;
    distance = length(cell - nearest);
    return (nearest.x * turn.xy + nearest.y * turn.zw) * params.x;
}

// The mean around a dot.
vec3 ColorAt(vec2 pixel) {
    vec3 sum = vec3(0);
    for (int i = 0; i < 4; ++i) {
        vec2 offset = (vec2(i & 1, i >> 1) - 0.5) * 0.5 * params.x;
        sum += texture(mainTexture, (pixel + offset + centre.xy) * mainTextureTexelSize.xy).rgb;
    }
    return sum / 4.0;
}

// Only dark colours need any.
float BlackIn(vec3 needed) {
    float grey = min(needed.r, min(needed.g, needed.b));
    return 0.8 * grey * grey * grey;
}

// Printed dots come out larger than they should, so there are fewer.
vec3 InkFor(vec3 color) { return pow(clamp(1.0 - color, 0.0, 1.0), vec3(1.5)); }

float Cover(float amount, float distance) {
    float radius = sqrt(clamp(amount, 0.0, 1.0)) * params.y * 0.42;
    return amount <= 0.0 ? 0.0 : 1.0 - smoothstep(radius - params.z, radius + params.z, distance);
}
#endif

@pass 0 Colours
@fragment
void main() {
    const vec3 Inks[3] = vec3[](vec3(0.0, 0.62, 0.88), vec3(0.9, 0.05, 0.5), vec3(1.0, 0.9, 0.05));
    const vec3 Paper = vec3(0.97, 0.96, 0.92);
    vec3 printed = Paper;
    float distance;
    for (int ink = 0; ink < 3; ++ink) {
        vec3 needed = InkFor(ColorAt(NearestDot(ink, distance)));
        float black = BlackIn(needed);
        printed *= mix(vec3(1), Inks[ink], Cover((needed[ink] - black) / (1.0 - black), distance));
    }
    vec3 needed = InkFor(ColorAt(NearestDot(3, distance)));
    result = vec4(printed * (1.0 - 0.9 * Cover(BlackIn(needed), distance)), Source().a);
}

@pass 1 Black
@fragment
void main() {
    float distance;
    float grey = smoothstep(0.0, 0.7, Luminance(ColorAt(NearestDot(2, distance))));
    result = vec4(vec3(1.0 - 0.95 * Cover(1.0 - grey, distance)), Source().a);
}
