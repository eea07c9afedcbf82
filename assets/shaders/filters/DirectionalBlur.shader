// As if the camera had moved straight on while the image was taken.
@include Image.glsl
uniform vec4 params;   // from one sample to the next, and their number

@pass 0 Blur
@fragment
void main() {
    int count = max(int(params.z), 1);
    result = vec4(0);
    for (int i = 0; i < count; ++i) result += texture(mainTexture, uv + params.xy * (float(i) - float(count - 1) * 0.5));
    result /= float(count);
}
