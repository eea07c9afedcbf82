// The inside of a wall without a background, with coatings on it.
@queue 2600
@include glass/Mirror.glsl
@include glass/Coatings.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 coatings = Coatings();
    result = coatings + MirrorWall() * (1.0 - coatings.a);
}
