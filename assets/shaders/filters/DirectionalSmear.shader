// Wet paint, wiped in one direction.
@include Image.glsl
uniform vec4 params;   // the distance between samples, and the direction

@pass 0 Smear
@fragment
void main() {
    const int Count = 16;
    result = vec4(0);
    float total = 0.0;
    for (int i = 0; i < Count; ++i) {
        float weight = 1.0 - float(i) / float(Count);
        result += texture(mainTexture, uv - params.yz * params.x * float(i)) * weight;
        total += weight;
    }
    result /= total;
}
