// The post effect's minimal path: the composite alone, and without the scene's depth.
#define WITHOUT_DEPTH
@include effects/Common.glsl
@include effects/FinalPasses.glsl

@pass 19 Fringe
@fragment
@include effects/Fringe.glsl
void main() { result = Fringed(); }
