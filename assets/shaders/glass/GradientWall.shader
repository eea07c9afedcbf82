// A wall background of two colours, which the vertices hold.
@include glass/Background.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = ShadeBackground(vertexColor.rgb); }
