// The view through a pane of ribbed glass.
@include Image.glsl
uniform vec4 params;   // how far a rib shifts the image, in thousandths of its width, and the number of ribs

@pass 0 Ribs
@fragment
void main() {
    float inRib = fract(uv.x * params.y) - 0.5;
    float across = uv.x + params.x * 0.001 * 2.0 * inRib;
    result = texture(mainTexture, vec2(1.0 - abs(1.0 - abs(across)), uv.y));   // mirrored beyond the sides
    result.rgb *= 1.0 - 0.9 * inRib * inRib - 0.12 * inRib;
}
