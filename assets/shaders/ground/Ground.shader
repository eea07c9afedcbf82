// Two blended materials of sand, gravel or soil, and their coatings.
@tag Shape Solid
@include ground/Look.glsl
@include ground/Relief.glsl
@vertex
void main() { PlaceGroundVertex(); }
@include ground/Passes.glsl
