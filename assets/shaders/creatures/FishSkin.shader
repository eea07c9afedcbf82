// A fish's body: wet, with the sheen of its scales.
@queue 2000
@tag Shape Solid
@property sampler2D mainTexture
@property sampler2D normalTexture
@property sampler2D sheenTexture
@property sampler2D stampTexture
@property float surfaceValue 0
@property float weakness 0
@property vec4 highlightColour 0 1 0 1
@include Fish.glsl
@vertex
void main() {
    PlaceVertex();
    stampUV = meshUV1.xy;
}

@pass 0 Forward
@keywords WEAK STAMPED FIXED_POSE THUMBNAIL
@fragment
void main() { result = vec4(ThroughWater(ShadeFish(FishColour().rgb, clamp(surfaceValue, 0.0, 1.0), 0.0), worldPosition), 1); }

@pass 1 Highlight
@blend SrcAlpha One
@depth nowrite
@fragment
void main() { result = HighlightGlow(); }
