// Only the depth of the ground.
@include ground/Relief.glsl

@pass 0 Depth
@vertex
void main() { PlaceGroundVertex(); }
