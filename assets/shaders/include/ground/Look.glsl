// The properties that `Passes.glsl` reads.
@property sampler2D firstNormals
@property sampler2D secondNormals
@property sampler2D firstCoating
@property sampler2D secondCoating
@property float coatingScale 0   // repeats of a coating in one repeat of the first material; 0 without coatings
@property vec4 brushPosition 0 0 0 0
@property float brushSize 10
@property float brushHardness 1
