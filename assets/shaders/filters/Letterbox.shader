// Bars that give the image another shape.
@include Image.glsl
uniform vec4 barColour;
uniform vec4 edges;   // of the part that stays

#ifdef FRAGMENT
void Cover(float place) {
    result = Source();
    if (place < edges.x || place > edges.y) result.rgb = mix(result.rgb, barColour.rgb, barColour.a);
}
#endif

@pass 0 AboveAndBelow
@fragment
void main() { Cover(uv.y); }

@pass 1 LeftAndRight
@fragment
void main() { Cover(uv.x); }
