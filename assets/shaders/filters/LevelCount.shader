// A few even tones with soft edges, like a painted cartoon.
@include Image.glsl
uniform vec4 params;   // the number of tones; where within a tone the edge to the next begins and ends; the strength

@pass 0 Tones
@fragment
void main() {
    result = Source();
    float grey = max(Luminance(result.rgb), 1e-3);
    float tone = 1.0 / max(params.x, 1.0);
    float below = floor(grey / tone) * tone;
    float flattened = below + tone * smoothstep(params.y, max(params.z, params.y + 1e-4), grey - below);
    result.rgb *= mix(1.0, flattened / grey, params.w);
}
