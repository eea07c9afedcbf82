// More contrast towards the edges, around a clear centre.
@include Image.glsl
uniform vec4 centre;
uniform vec4 params;         // the clear radius, its soft edge, then the contrast and the brightness that are added outside
uniform vec4 coefficients;   // the colour that contrast leaves alone

@pass 0 Contrast
@fragment
void main() {
    result = Source();
    float outside = smoothstep(params.x, params.x + params.y + 1e-4, 2.0 * distance(uv, centre.xy));
    vec3 stronger = (result.rgb - coefficients.rgb) * (1.0 + params.z) + coefficients.rgb + params.w;
    result.rgb = mix(result.rgb, clamp(stronger, 0.0, 1.0), outside);
}
