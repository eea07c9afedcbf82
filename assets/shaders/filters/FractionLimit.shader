// Darker towards all four sides.
@include Image.glsl
uniform vec4 params;   // how far the light reaches, and how much of it is left in the corners

@pass 0 Vignette
@fragment
void main() {
    vec2 toSides = uv * (1.0 - uv);
    result = Source();
    result.rgb *= mix(params.y, 1.0, smoothstep(0.0, 1.0, params.x * toSides.x * toSides.y));
}
