// Work like that of a lit surface in a tank, by which `GraphicsSets` measures the device.
@property sampler2D mainTexture

@pass 0 Speed
@fragment
void main() {
    vec3 sum = vec3(0);
    for (int i = 0; i < 8; ++i) {
        vec2 place = uv + 0.1 * sin(float(i) + 7.0 * sum.xy);
        sum += normalize(texture(mainTexture, place).rgb + vec3(place, 1)) * exp(-dot(place, place));
    }
    result = vec4(0.1 * sum, 1);
}
