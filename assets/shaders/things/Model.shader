// A stone, a piece of wood, a coral or an ornament.
@queue 2000
@tag Shape Solid
@include Model.glsl
