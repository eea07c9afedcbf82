// The image sways.
@include Image.glsl
uniform vec4 params;   // the number of waves over the image, in radians; how far they reach; their phase

@pass 0 Sideways
@fragment
void main() { result = texture(mainTexture, uv + vec2(params.y * sin(uv.y * params.x + params.z), 0)); }

@pass 1 UnderWater
@fragment
void main() {
    float phase = params.z * 6.2832;
    vec2 waves = vec2(sin(uv.y * params.x + phase) + 0.5 * sin(uv.y * params.x * 2.3 - 1.7 * phase), cos(uv.x * params.x + 1.3 * phase));
    result = texture(mainTexture, uv + params.y * waves);
}
