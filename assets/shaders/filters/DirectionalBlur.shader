// As if the camera had moved straight on while the image was taken.
@include Image.glsl
uniform vec4 params;   // a step, and the number of steps

@pass 0 Blur
@fragment
void main() {
    const int InStep = 4;   // samples; with fewer, single images show
    int count = InStep * max(int(params.z), 1);
    result = vec4(0);
    for (int i = 0; i < count; ++i) result += texture(mainTexture, uv + params.xy * (float(i) - float(count - 1) * 0.5) / float(InStep));
    result /= float(count);
}
