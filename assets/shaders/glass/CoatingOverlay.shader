// The coatings of a wall as seen from outside, over everything in the water.
@queue 3004
@include glass/Coatings.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@cull front
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = Coatings(); }
