// Two tones, mixed by a pattern of thresholds, as on an old screen.
@include Image.glsl
@include ColorSpaces.glsl
uniform sampler2D pattern;
uniform vec4 params;   // the weights of the channels, and the strength

#ifdef FRAGMENT
// The pattern repeats; each of its texels is as large as the given number of pixels.
float IsAbove(vec3 color, float pixels) {
    ivec2 pixel = ivec2(uv * mainTextureTexelSize.zw / pixels);
    return step(texelFetch(pattern, pixel % textureSize(pattern, 0), 0).r, dot(color, params.rgb));
}

vec4 Grey(vec4 color, float pixels) { return vec4(mix(color.rgb, vec3(IsAbove(color.rgb, pixels)), params.a), color.a); }

// A dark and a bright tone of the pixel's own colour.
vec4 Coloured(vec4 color, float pixels) {
    vec3 tone = min(color.rgb * mix(0.35, 1.8, IsAbove(color.rgb, pixels)), 1.0);
    return vec4(mix(color.rgb, tone, params.a), color.a);
}
#endif

@pass 0 Fine
@fragment
void main() { result = Grey(Source(), 1.0); }

@pass 1 FineLinear
@fragment
void main() { result = ToLinear(Grey(ToGamma(Source()), 1.0)); }

@pass 2 Coarse
@fragment
void main() { result = Grey(Source(), 3.0); }

@pass 3 CoarseLinear
@fragment
void main() { result = ToLinear(Grey(ToGamma(Source()), 3.0)); }

@pass 4 ColouredFine
@fragment
void main() { result = Coloured(Source(), 1.0); }

@pass 5 ColouredFineLinear
@fragment
void main() { result = ToLinear(Coloured(ToGamma(Source()), 1.0)); }

@pass 6 ColouredCoarse
@fragment
void main() { result = Coloured(Source(), 3.0); }

@pass 7 ColouredCoarseLinear
@fragment
void main() { result = ToLinear(Coloured(ToGamma(Source()), 3.0)); }
