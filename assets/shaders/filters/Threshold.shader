// Black below a level and white above it.
@include Image.glsl
uniform float threshold;
uniform float range;   // over which black turns into white, to either side

@pass 0 Luminance
@fragment
void main() { result = vec4(vec3(smoothstep(threshold - range, threshold + range + 1e-4, Luminance(Source().rgb))), Source().a); }

@pass 1 Channels
@fragment
void main() { result = vec4(smoothstep(vec3(threshold - range), vec3(threshold + range + 1e-4), Source().rgb), Source().a); }
