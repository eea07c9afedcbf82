// Bakes the normals of a generated model, in the space of its tangents.
@cull off
@depth nowrite always
@property sampler2D firstNormals
@property sampler2D secondNormals
@include baking/ModelLayers.glsl

@pass 0 Bake
@vertex
void main() { Unwrap(); }
@fragment
// Where the layer's relief leans, in the model's space.
vec3 LayerTilt(sampler2D normals, Layer layer) {
    vec3 shares = ProjectionShares();
    vec3 sum = vec3(0);
    for (int axis = 0; axis < 3; ++axis) {
        vec2 tilt = Tile(normals, layer, axis).rg * 2.0 - 1.0;
        // A layer without normals reads as white, which is no unit vector: it lies flat.
        if (dot(tilt, tilt) < 1.1) sum += TileAxes(layer, axis) * tilt * shares[axis];
    }
    return sum;
}

void main() {
    float cover = FirstCover(LayerColour(firstColours, FirstLayer()).a, LayerColour(secondColours, SecondLayer()).a);
    vec3 tilt = mix(LayerTilt(secondNormals, SecondLayer()), LayerTilt(firstNormals, FirstLayer()), cover);
    vec3 tangent = Unit(placeTangent.xyz);
    vec3 bitangent = cross(Unit(placeNormal), tangent) * placeTangent.w;
    vec2 lean = vec2(dot(tilt, tangent), dot(tilt, bitangent));
    result = vec4(vec3(lean, sqrt(max(1.0 - dot(lean, lean), 0.0))) * 0.5 + 0.5, 1);
}
