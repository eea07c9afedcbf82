// A bad connection.
@include Image.glsl
@include Random.glsl
uniform vec4 params;
uniform float sceneTime;

#ifdef FRAGMENT
vec4 Split(vec2 place, float reach) {
    vec2 offset = vec2(reach, 0);
    return vec4(texture(mainTexture, place + offset).r, texture(mainTexture, place).g, texture(mainTexture, place - offset).b, Source().a);
}

// For the passes after the first: how often it changes, the share of the places that are disturbed, how far they are shifted,
// and by how much of that the colours part. The size is that of a place.
vec2 Shift(vec2 size) {
    vec2 place = floor(uv / size);
    float when = floor(sceneTime * params.x * 12.0);
    float isDisturbed = step(1.0 - params.y, Random(place + 7.0 * when));
    return vec2(2.0 * params.z * isDisturbed * (Random(place.yx + 13.0 * when) - 0.5), 0);
}

vec2 ShiftLine() { return Shift(vec2(1, 0.012)); }
vec2 ShiftBlock() { return Shift(vec2(0.11, 0.06)); }
#endif

// The number of bands, how often they move in a second, and how far, in percent.
@pass 0 Torn
@fragment
void main() {
    float when = floor(sceneTime * params.y);
    float band = floor((uv.y + 0.1 * Random(vec2(when, 3))) * params.x);
    float shift = 0.04 * params.z * (Random(vec2(band, when + 1.0)) - 0.5);
    result = Split(uv + vec2(shift, 0), 0.3 * shift);
}

@pass 1 Lines
@fragment
void main() { result = texture(mainTexture, uv + ShiftLine()); }

@pass 2 Blocks
@fragment
void main() { result = texture(mainTexture, uv + ShiftBlock()); }

@pass 3 SplitLines
@fragment
void main() { result = Split(uv + ShiftLine(), params.w * (0.01 + ShiftLine().x)); }

@pass 4 SplitBlocks
@fragment
void main() { result = Split(uv + ShiftBlock(), params.w * (0.01 + ShiftBlock().x)); }
