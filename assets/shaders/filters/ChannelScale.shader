// Each colour channel in a slightly different size, as behind a simple lens.
@include Image.glsl
uniform vec4 scales;

#ifdef FRAGMENT
vec4 Scaled(vec3 sizes) {
    vec2 place = uv - 0.5;
    return vec4(texture(mainTexture, place / sizes.r + 0.5).r, texture(mainTexture, place / sizes.g + 0.5).g,
                texture(mainTexture, place / sizes.b + 0.5).b, Source().a);
}
#endif

@pass 0 Even
@fragment
void main() { result = Scaled(scales.rgb); }

@pass 1 GrowingOutwards
@fragment
void main() { result = Scaled(mix(vec3(1), scales.rgb, 4.0 * dot(uv - 0.5, uv - 0.5))); }
