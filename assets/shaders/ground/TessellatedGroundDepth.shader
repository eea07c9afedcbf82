// Only the depth of the ground with grains that stand out of it.
@include ground/Tessellation.glsl

@pass 0 Depth
