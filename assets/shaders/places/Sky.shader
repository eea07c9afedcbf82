// What lies behind a tank that stands in no room: a quiet, dim studio with a soft light overhead for glass and water to reflect.
@queue 1000
@cull off
@property float environmentLight 1
@keywords ONE_SIDED_REFLECTION TWO_SIDED_REFLECTION
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 direction = normalize(worldPosition);
    float belowHorizon = direction.y + 0.06;
    vec3 color = mix(vec3(0.045, 0.055, 0.07), vec3(0.13, 0.16, 0.195), exp(-9.0 * belowHorizon * belowHorizon));
    color += vec3(0.75, 0.78, 0.8) * smoothstep(0.45, 0.95, direction.y);
    color *= environmentLight * mix(vec3(0.7, 1.0, 1.9), vec3(1), smoothstep(0.15, 0.4, environmentLight));
#if defined(ONE_SIDED_REFLECTION) || defined(TWO_SIDED_REFLECTION)
    // A mirror in a tank sees the sky through the water, up to the place where the view leaves it.
    vec3 exits = (mix(volumeMin.xyz, volumeMax.xyz, step(0.0, direction)) - eye.xyz) / direction;
    vec3 exit = eye.xyz + direction * min(exits.x, min(exits.y, exits.z));
    if (IsHostShown() && IsInVolume(exit)) color = ThroughWater(color, exit);
#endif
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    result = vec4(color + dither / 255.0, 1);
}
