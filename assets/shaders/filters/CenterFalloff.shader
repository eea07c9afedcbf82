// Light of one colour around a clear centre.
@include Image.glsl
uniform vec4 params;   // the centre, the clear radius and its soft edge
uniform vec4 colour;

#ifdef FRAGMENT
vec4 Outside(vec3 color) {
    float outside = smoothstep(params.z, params.z + params.w + 1e-4, distance(uv, params.xy));
    return vec4(mix(Source().rgb, color, colour.a * outside), Source().a);
}
#endif

@pass 0 Glass
@fragment
void main() { result = Outside(colour.rgb * mix(Luminance(Source().rgb), 1.0, 0.15)); }

@pass 1 Cover
@fragment
void main() { result = Outside(colour.rgb); }

@pass 2 Glow
@fragment
void main() { result = Outside(1.0 - (1.0 - Source().rgb) * (1.0 - colour.rgb)); }
