// Dots of ink, as in a printed picture: larger where there is more of their colour.
@include Image.glsl
uniform vec4 centre;    // in pixels
uniform vec4 params;    // the side of a cell of four dots, in pixels; the size and the softness of a dot as shares of their distance
uniform mat4 screens;   // the rotation of each ink's screen, in the order cyan, magenta, yellow, black

#ifdef FRAGMENT
const vec3 Paper = vec3(0.98, 0.97, 0.94);
const vec3 Cyan = vec3(0.0, 0.62, 0.88);
const vec3 Magenta = vec3(0.9, 0.05, 0.5);
const vec3 Yellow = vec3(1.0, 0.9, 0.05);
const float Black = 0.08;

// How much of the pixel lies on the dots of this ink, which cover a share of the paper.
float Dot(int ink, float share) {
    vec4 turn = transpose(screens)[ink];
    vec2 pixel = uv * mainTextureTexelSize.zw - centre.xy;
    vec2 place = vec2(dot(turn.xy, pixel), dot(turn.zw, pixel)) / (0.5 * params.x);
    float radius = sqrt(clamp(share, 0.0, 1.0)) * params.y * 0.42;
    return smoothstep(-params.z, params.z, radius - length(fract(place) - 0.5)) * smoothstep(0.0, 0.03, share);
}
#endif

// Each ink covers what the colour still lacks once the inks before it are printed.
@pass 0 Colours
@fragment
void main() {
    vec3 color = Source().rgb;
    float darkness = 1.0 - max(color.r, max(color.g, color.b));
    float black = darkness * darkness;
    color /= mix(1.0, Black, black);
    float cyan = clamp(1.0 - color.r, 0.0, 1.0);
    float magenta = clamp((1.0 - color.g / mix(1.0, Cyan.g, cyan)) / (1.0 - Magenta.g), 0.0, 1.0);
    float yellow = clamp((1.0 - color.b / (mix(1.0, Cyan.b, cyan) * mix(1.0, Magenta.b, magenta))) / (1.0 - Yellow.b), 0.0, 1.0);
    vec3 printed = Paper * mix(vec3(1), Cyan, Dot(0, cyan)) * mix(vec3(1), Magenta, Dot(1, magenta)) * mix(vec3(1), Yellow, Dot(2, yellow));
    result = vec4(printed * mix(1.0, Black, Dot(3, black)), Source().a);
}

@pass 1 Black
@fragment
void main() { result = vec4(Paper * mix(1.0, Black, Dot(2, 1.0 - smoothstep(0.0, 0.8, Luminance(Source().rgb)))), Source().a); }
