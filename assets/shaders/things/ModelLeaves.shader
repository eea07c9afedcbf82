// The leaves of a generated tree.
@queue 2450
@tag Shape Cutout
@cull off
#define LEAVES
@include Model.glsl
