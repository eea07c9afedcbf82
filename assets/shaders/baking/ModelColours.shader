// Bakes the colours of a generated model; alpha is the height.
@cull off
@depth nowrite always
@include baking/ModelLayers.glsl

@pass 0 Bake
@vertex
void main() { Unwrap(); }
@fragment
// A tint of one half changes nothing. From 0 to 1 the hue turns once around, the saturation goes from none to twice, and the
// brightness from half to twice.
vec3 Tinted(vec3 colour, vec3 tint) {
    const vec3 GreyAxis = vec3(0.57735);
    float turn = (tint.x - 0.5) * 6.2831853;
    vec3 grey = GreyAxis * dot(GreyAxis, colour);
    vec3 chroma = (colour - grey) * cos(turn) + cross(GreyAxis, colour) * sin(turn);
    return (grey + chroma * max(tint.y * 2.0, 0.0)) * exp2(tint.z * 2.0 - 1.0);
}

// The target has 16 steps a channel. Up to half a step of fine, even noise keeps them from showing as bands.
float Dither() { return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 15.0; }

void main() {
    vec4 first = LayerColour(firstColours, FirstLayer());
    vec4 second = LayerColour(secondColours, SecondLayer());
    first.rgb = Tinted(first.rgb, firstTint);
    second.rgb = Tinted(second.rgb, secondTint);
    result = mix(second, first, FirstCover(first.a, second.a));
    // Dirt fills the relief from below, so that its edge follows the stone's own grain.
    float settled = smoothstep(-0.1, 0.7, 1.7 * dirt.a - 1.3 * result.a);
    result.rgb = mix(result.rgb, dirt.rgb * (0.4 + 1.1 * result.a), 0.75 * settled * step(0.001, dirt.a));
    result.rgb += Dither();
}
