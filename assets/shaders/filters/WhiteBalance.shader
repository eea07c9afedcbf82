// Makes a colour that should have been grey into grey.
@include Image.glsl
uniform vec4 white;

@pass 0 Exposed
@fragment
void main() { result = vec4(Source().rgb * 0.5 / max(white.rgb, 0.01), Source().a); }

// The image stays as bright as it was.
@pass 1 Balanced
@fragment
void main() { result = vec4(Source().rgb * Luminance(white.rgb) / max(white.rgb, 0.01), Source().a); }
