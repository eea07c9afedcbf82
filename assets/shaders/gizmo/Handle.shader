// A ring, an arrow or a square of the gizmo, drawn over the whole scene.
// The vertices of a line lie on its centre, and are pushed out along their normals. Its front faces point inwards.
@queue 4000
@property vec4 handleColour 1 1 1 1
@property float handleWidth 0
@property float handleDepthLimit 1000000
@property vec4 handleCentre 0 0 0 0
@include Mesh.glsl
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite always
@cull front

// 1 up to the limit behind the gizmo's centre, which is as far as a ring can be picked. Only a trace is left beyond it.
float NearShare(vec3 point) {
    float behind = dot(ToViewer(point), handleCentre.xyz - point) / handleDepthLimit;
    return 1.0 - smoothstep(0.7, 1.0, behind);
}

// A dark edge, which keeps a line apart from leaves and water of its own colour.
@pass 0 Outline
@vertex
void main() { PlaceVertex(meshPosition + meshNormal * handleWidth + meshNormal / max(length(meshNormal), 0.01) * 0.016, meshNormal); }
@fragment
void main() {
    if (handleWidth <= 0.0) discard;
    result = vec4(0.01, 0.02, 0.04, 0.7 * handleColour.a * NearShare(worldPosition));
}

@pass 1 Forward
VARYING vec2 onSquare;   // from 0 to 1
@vertex
void main() {
    onSquare = meshPosition.xy / 0.6;
    PlaceVertex(meshPosition + meshNormal * handleWidth, meshNormal);
}
@fragment
void main() {
    // Pure blue is too dark to be seen in water, so every colour is lifted a little.
    vec3 colour = mix(handleColour.rgb, vec3(1), 0.16) + vec3(0, 0.25, 0) * handleColour.b * (1.0 - handleColour.r);
    if (handleWidth <= 0.0) {
        float outwards = max(onSquare.x, onSquare.y);
        float rim = smoothstep(0.94 - fwidth(outwards), 0.94, outwards);
        result = vec4(min(colour, 1.0), handleColour.a * mix(0.35 + 0.55 * outwards, 1.9, rim));
        return;
    }
    float facing = abs(dot(SurfaceNormal(), ToViewer(worldPosition)));
    result = vec4(min(colour, 1.0) * (0.62 + 0.38 * facing), handleColour.a * mix(0.18, 1.0, NearShare(worldPosition)));
}
