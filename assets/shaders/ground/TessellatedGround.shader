// The ground with grains that stand out of it.
@tag Shape Solid
@include ground/Look.glsl
@include ground/Tessellation.glsl
@include ground/Passes.glsl
