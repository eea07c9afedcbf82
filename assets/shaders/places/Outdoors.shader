// What is seen through a room's windows.
@property vec4 tint 1 1 1 1
@include Mesh.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = vec4(vertexColor.rgb * tint.rgb, 1); }
