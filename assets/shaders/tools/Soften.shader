// Blurs the source over three of its pixels in each direction.
@include Image.glsl

@pass 0 Soften
@fragment
void main() { result = (Source(vec2(-0.5, -0.5)) + Source(vec2(0.5, -0.5)) + Source(vec2(-0.5, 0.5)) + Source(vec2(0.5, 0.5))) / 4.0; }
