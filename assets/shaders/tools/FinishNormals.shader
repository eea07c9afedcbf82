// Turns the slopes that a part's layers have added up into unit normals.
@include Image.glsl

@pass 0 Finish
@fragment
void main() {
    vec2 tilt = Source().rg * 2.0 - 1.0;
    // Layers tilt by less than 1. More is a colour that is no normal, such as the white of a part without a base layer: it lies flat.
    if (dot(tilt, tilt) > 1.1) tilt = vec2(0);
    result = vec4(normalize(vec3(tilt, 1)) * 0.5 + 0.5, 1);
}
