// The post effect's full path. The code of its passes is in include/effects; `EffectPasses` has their numbers.
@include effects/Common.glsl
@include effects/FinalPasses.glsl

@pass 2 Prefilter
@fragment
@include effects/Prefilter.glsl
void main() { result = Prefiltered(); }

@pass 4 BlurAcross
@fragment
@include effects/Blur.glsl
void main() { result = Blurred(vec2(1, 0)); }

@pass 5 BlurUp
@fragment
@include effects/Blur.glsl
void main() { result = Blurred(vec2(0, 1)); }

@pass 6 CombineLevels
@fragment
@include effects/Glow.glsl
void main() { result = CombinedLevels(); }

@pass 7 GlowDown
@fragment
void main() { result = Source(); }

@pass 8 GlowUp
@blend One One
@fragment
@include effects/Glow.glsl
void main() { result = Upsampled(); }

@pass 9 SteadyPrefilter
@fragment
@include effects/Prefilter.glsl
void main() { result = SteadilyPrefiltered(); }

@pass 10 FinishStreak
@fragment
@include effects/Glow.glsl
void main() { result = FinishedStreak(); }

@pass 11 Add
@blend One One
@fragment
void main() { result = Source(); }

@pass 12 FocusBuffer
@fragment
@include effects/Focus.glsl
void main() { result = FocusBuffer(); }

@pass 13 FocusDebug
@fragment
void main() { result = vec4(Source().aaa, 1); }

@pass 14 FocusBokeh
@fragment
@include effects/Focus.glsl
void main() { result = FocusBokeh(); }

@pass 15 FirstLuminance
@fragment
@include effects/Luminance.glsl
void main() { result = FirstLuminance(); }

@pass 16 HalveLuminance
@fragment
void main() { result = Source(); }

@pass 17 AdaptLuminance
@fragment
@include effects/Luminance.glsl
void main() { result = NextAdaptedLuminance(); }

@pass 18 KeepLuminance
@fragment
void main() { result = Source(); }

@pass 19 FocusBlur
@fragment
@include effects/Focus.glsl
void main() { result = FocusBlurred(); }

@pass 20 Shafts
@fragment
@include effects/Shafts.glsl
void main() { result = Shafts(); }

@pass 21 ShaftsOverGlow
@fragment
@include effects/Shafts.glsl
void main() { result = Source() + Shafts(); }

@pass 22 Downsample
@fragment
@include effects/Blur.glsl
void main() { result = Downsampled(); }

@pass 23 SpreadAcross
@fragment
@include effects/Focus.glsl
void main() { result = SpreadAcross(); }

@pass 24 SpreadUp
@fragment
@include effects/Focus.glsl
void main() { result = SpreadUp(); }

@pass 25 FindOutline
@fragment
void main() { result = vec4(Silhouette(DepthAt(uv), DepthsAround(uv))); }

@pass 26 OutlineAcross
@fragment
@include effects/Blur.glsl
void main() { result = Blurred(vec2(1, 0)); }

@pass 27 OutlineUp
@fragment
@include effects/Blur.glsl
void main() { result = Blurred(vec2(0, 1)); }

@pass 28 DrawOutline
@blend One OneMinusSrcAlpha
@fragment
@include effects/Outline.glsl
void main() { result = Outline(Source().r * 2.0); }

@pass 29 Fringe
@fragment
@include effects/Fringe.glsl
void main() { result = Fringed(); }

@pass 30 FindHighlights
@fragment
@include effects/Focus.glsl
void main() { result = Highlights(); }

@pass 31 AddHighlights
@blend One One
@fragment
void main() { result = vec4(Source().rgb, 0); }

@pass 32 GrowHighlights
@fragment
@include effects/Focus.glsl
void main() { result = GrownHighlights(); }
