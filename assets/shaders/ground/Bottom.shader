// The underside of a tank's ground, which no light reaches.
@include Mesh.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = vec4(0, 0, 0, 1); }
