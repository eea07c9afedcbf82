// Replaces the seabed demo's shaders for a camera that looks along the light: writes the height of what the light meets first.
@include demo/Water.glsl

@pass 0 Height
@cull off
@vertex
void main() { PlaceSwayingVertex(); }
@fragment
void main() { result = vec4(worldPosition.y); }
