// The post effect's reduced path: fewer of the full path's passes, under other numbers.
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

@pass 6 FocusBuffer
@fragment
@include effects/Focus.glsl
void main() { result = FocusBuffer(); }

@pass 7 FocusDebug
@fragment
void main() { result = vec4(Source().aaa, 1); }

@pass 8 FocusBokeh
@fragment
@include effects/Focus.glsl
void main() { result = FocusBokeh(); }

@pass 9 FirstLuminance
@fragment
@include effects/Luminance.glsl
void main() { result = FirstLuminance(); }

@pass 10 HalveLuminance
@fragment
void main() { result = Source(); }

@pass 11 AdaptLuminance
@fragment
@include effects/Luminance.glsl
void main() { result = NextAdaptedLuminance(); }

@pass 12 KeepLuminance
@fragment
void main() { result = Source(); }

@pass 13 GlowUp
@blend One One
@fragment
@include effects/Glow.glsl
void main() { result = Upsampled(); }

@pass 14 FinishStreak
@fragment
@include effects/Glow.glsl
void main() { result = FinishedStreak(); }

@pass 15 FocusBlur
@fragment
@include effects/Focus.glsl
void main() { result = FocusBlurred(); }

@pass 16 Shafts
@fragment
@include effects/Shafts.glsl
void main() { result = Shafts(); }

@pass 17 ShaftsOverGlow
@fragment
@include effects/Shafts.glsl
void main() { result = Source() + Shafts(); }

@pass 18 Downsample
@fragment
@include effects/Blur.glsl
void main() { result = Downsampled(); }

@pass 19 Fringe
@fragment
@include effects/Fringe.glsl
void main() { result = Fringed(); }
