// What a blit without a material draws.
@property sampler2D mainTexture

@pass 0 Copy
@fragment
void main() { result = texture(mainTexture, uv); }
