// Stretches a rectangle of the source over the target.
@property vec4 region 0 0 1 1
@include Image.glsl

@pass 0 Cut
@fragment
void main() { result = texture(mainTexture, region.xy + uv * region.zw); }
