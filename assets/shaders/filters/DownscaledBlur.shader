@include Image.glsl
uniform vec4 direction;   // one pixel further
uniform sampler2D blurredTexture;
uniform float strength;

// Nine pixels in five samples: each of the outer ones lies between two pixels.
@pass 0 Blur
@fragment
void main() {
    result = Source() * 0.2270270;
    result += (texture(mainTexture, uv + direction.xy * 1.3846154) + texture(mainTexture, uv - direction.xy * 1.3846154)) * 0.3162162;
    result += (texture(mainTexture, uv + direction.xy * 3.2307692) + texture(mainTexture, uv - direction.xy * 3.2307692)) * 0.0702703;
}

@pass 1 Mix
@fragment
void main() { result = mix(Source(), texture(blurredTexture, uv), strength); }
