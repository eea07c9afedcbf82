// Gives empty pixels the colour of the nearest drawn ones, so that filtering shows no seams around the islands of a baked texture.
@include Image.glsl

@pass 0 Grow
@fragment
const int Reach = 3;

vec4 Pixel(ivec2 offset) {
    ivec2 size = textureSize(mainTexture, 0);
    return texelFetch(mainTexture, clamp(ivec2(uv * vec2(size)) + offset, ivec2(0), size - 1), 0);
}

void main() {
    result = Pixel(ivec2(0));
    for (int distance = 1; distance <= Reach && result == vec4(0); ++distance) {
        vec4 sum = vec4(0);
        float count = 0.0;
        for (int i = 0; i < 9; ++i) {
            vec4 pixel = Pixel(ivec2(i % 3 - 1, i / 3 - 1) * distance);
            sum += pixel;
            count += float(pixel != vec4(0));
        }
        result = sum / max(count, 1.0);
    }
}
