// A picture as a wall background.
@property sampler2D mainTexture
@include glass/Background.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = ShadeBackground(texture(mainTexture, uv).rgb); }
