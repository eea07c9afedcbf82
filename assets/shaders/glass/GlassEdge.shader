// The cut edge of a pane: green from the long way through the glass, with a bright bevel along each side.
@queue 3000
@property vec4 glassColour 0.4 0.7 0.7 0
@property float glassThickness 0.5
@include Mesh.glsl
@include World.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
// Whether the point is seen through the water. The box is a little wider than the water, and a short way through it doesn't count:
// otherwise a view along a pane would change from pixel to pixel.
bool IsBehindWater(vec3 point) {
    const float Margin = 0.3;
    vec3 toViewer = ToViewer(point);
    vec3 toLow = (waterMin.xyz - Margin - point) / toViewer;
    vec3 toHigh = (vec3(waterMin.x + waterSize.x + Margin, surfaceHeight, waterMin.z + waterSize.z + Margin) - point) / toViewer;
    vec3 enters = min(toLow, toHigh);
    vec3 leaves = max(toLow, toHigh);
    return min(leaves.x, min(leaves.y, leaves.z)) - max(max(enters.x, enters.y), max(enters.z, 0.0)) > 3.0;
}

void main() {
    vec3 normal = normalize(worldNormal);
    vec3 fromCentre = worldPosition - waterMin.xyz - 0.5 * waterSize.xyz;
    vec3 outside = (abs(fromCentre) - 0.5 * waterSize.xyz) * (1.0 - abs(normal)) / max(glassThickness, 0.01);
    float across = clamp(max(outside.x, max(outside.y, outside.z)), 0.0, 1.0);
    float bevel = smoothstep(0.28, 0.5, abs(across - 0.5));

    // The light enters at the top, and shimmers along the edge as the viewer moves.
    float height = clamp(fromCentre.y / max(waterSize.y, 1.0) + 0.5, 0.0, 1.0);
    vec2 along = vec2(fromCentre.x + fromCentre.y, fromCentre.z) / 130.0 + 0.2 * ToViewer(worldPosition).xz;
    float shine = (0.6 + 0.45 * height * height) * (0.45 + 1.1 * texture(waterNoise, along).g);
    vec3 body = glassColour.rgb * mix(vec3(0.55, 0.92, 0.92), vec3(0.6, 1.25, 1.5), smoothstep(0.6, 0.3, glassColour.g));

    // An edge behind the water is fainter than one before it.
    float opacity = mix(0.7, 0.85, bevel) * (IsBehindWater(worldPosition) ? 0.05 : 1.0);
    result = vec4(mix(body, glassColour.rgb * 1.45, 0.6 * bevel) * shine, 1) * opacity;
}
