// The inside of a wall without a background. It is drawn before everything see-through in the water.
@queue 2600
@include glass/Mirror.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = MirrorWall(); }
