// Without a radius, a glow that is strongest along the outline; with one, the spot of the brush.
@pass 1 Highlight
@property vec4 highlightColour 0 1 0 1
@property vec4 markPosition 0 0 0 0
@property float markRadius 0
@property float markIntensity 0
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@fragment
void main() {
#ifdef LEAVES
    if (texture(mainTexture, uv).a < 0.5) discard;
#endif
    float outline = 1.0 - min(abs(dot(SurfaceNormal(), ToViewer(worldPosition))), 1.0);
    float reach = distance(worldPosition, markPosition.xyz) / max(markRadius, 0.01);
    float ring = 1.0 - smoothstep(0.0, 0.03 + 1.5 * fwidth(reach), abs(reach - 1.0));
    float spot = max(1.8 * ring, (0.3 + markIntensity) * smoothstep(0.0, 1.0, 1.0 - reach));
    result = vec4(highlightColour.rgb, min(highlightColour.a * (markRadius > 0.0 ? spot : 0.12 + 0.8 * outline * outline), 1.0));
}
