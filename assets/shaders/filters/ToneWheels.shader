// A colour each for shadows, midtones and highlights.
@include Image.glsl
uniform vec4 shadows;
uniform vec4 midtones;
uniform vec4 highlights;
uniform float strength;

@pass 0 Ranges
@fragment
void main() {
    result = Source();
    float grey = Luminance(result.rgb);
    float dark = 1.0 - smoothstep(0.0, 0.5, grey);
    float bright = smoothstep(0.5, 1.0, grey);
    vec3 tint = shadows.rgb * dark + midtones.rgb * (1.0 - dark - bright) + highlights.rgb * bright;
    result.rgb = mix(result.rgb, result.rgb * tint, strength);
}

// The shadows' colour lifts black, the highlights' scales white, and the midtones' bends what lies between.
@pass 1 Curve
@fragment
void main() {
    result = Source();
    vec3 color = result.rgb * highlights.rgb + (shadows.rgb - 1.0) * (1.0 - result.rgb);
    result.rgb = mix(result.rgb, pow(max(color, 0.0), 1.0 / max(midtones.rgb, 0.01)), strength);
}
