// A fish's soft fins: see-through, and lit from both sides. Their mesh has a front and a back of its own.
@queue 3000
@tag Shape Cutout
@tag Focus SeeThrough
@property sampler2D mainTexture
@property sampler2D normalTexture
@property sampler2D sheenTexture
@property sampler2D stampTexture
@property float weakness 0
@property vec4 highlightColour 0 1 0 1
@include Fish.glsl
@depth nowrite
@vertex
void main() {
    PlaceVertex();
    stampUV = meshUV2.xy;
}

// Premultiplied, so that a portrait's alpha comes out right too.
@pass 0 Forward
@keywords WEAK STAMPED FIXED_POSE THUMBNAIL
@blend One OneMinusSrcAlpha
@fragment
void main() {
    vec4 colour = FishColour();
    // Seen at a slant, the view passes through more of the membrane.
    float facing = abs(dot(SurfaceNormal(), ToViewer(worldPosition)));
    float opacity = 1.0 - pow(max(1.0 - colour.a, 1e-6), 1.0 / mix(0.45, 1.0, facing));
    result = vec4(ThroughWater(ShadeFish(colour.rgb, 0.5, 0.8), worldPosition), 1) * opacity;
}

@pass 1 Highlight
@blend SrcAlpha One
@fragment
void main() { result = HighlightGlow() * vec4(1, 1, 1, texture(mainTexture, uv).a); }
