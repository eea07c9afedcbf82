// The offset pass: a mask is a height, and a layer draws its slope.
@include baking/Masks.glsl

#ifdef FRAGMENT
// How much a normal tilts for a rise of 1 over two steps.
const float ReliefDepth = 1.6;

vec2 Unit(vec2 vector) { return vector * inversesqrt(max(dot(vector, vector), 1e-30)); }

// One step of the coordinates towards the right and towards the top of the texture that is being drawn. Taking the directions from the
// pixels keeps the light right on a marking that is turned, mirrored or bent.
mat2 Steps(vec2 coordinates) { return mat2(Unit(dFdx(coordinates)), Unit(dFdy(coordinates))) * reliefStep; }

// The rise to the right and upwards, of a function that gives the height at a coordinate.
#define RISE(height, at, steps) vec2(height(at + steps[0]) - height(at - steps[0]), height(at + steps[1]) - height(at - steps[1]))

// Returns what to blend over the normals that are there: a normal that is tilted all the way, with the slope as its alpha. So a level
// place changes nothing, and gentle slopes add up.
vec4 Relief(vec2 rise, float strength) {
    vec2 tilt = -rise * strength * ReliefDepth;
    float slope = length(tilt);
    return Premultiplied(vec3(0.5 + 0.5 * Unit(tilt), 1), slope / (1.0 + slope));
}
#endif
