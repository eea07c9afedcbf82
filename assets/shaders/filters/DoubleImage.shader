// A second, shifted image over the first.
@include Image.glsl
uniform vec4 offset;   // as a share of the image
uniform float strength;

@pass 0 Double
@fragment
void main() { result = mix(Source(), (Source() + texture(mainTexture, uv - offset.xy)) * 0.5, strength); }
