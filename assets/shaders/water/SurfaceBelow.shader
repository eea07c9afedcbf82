// A tank's surface from below: a mirror, but for the steep flanks of the waves, which let the light from above in.
@include WaterSurface.glsl

@pass 0 Forward
@cull off
@vertex
// The rim stays level: a crest at the wall would leave a dark gap.
void main() { PlaceSurfaceVertex(RippleHeight(meshUV0.xy) * (1.0 - Meniscus(meshUV0.xy))); }
@fragment
void main() {
    vec2 slope = SeenSlope(SurfaceSlope());
    vec3 light = LightAround(LampLight(worldPosition));
    vec3 color = MirrorPicture(slope * vec2(6, 30));
    float opening = smoothstep(-0.02, 0.24, -slope.y);
    color = color * 0.95 + light * vec3(0.62, 0.86, 0.92) * (0.07 + 0.75 * opening);
    // At the rim the water climbs up the glass, and shows what lies behind it.
    color = mix(color, MirrorPicture(vec2(0)), Meniscus(uv));
    result = vec4(ThroughWater(color, vec3(worldPosition.x, min(worldPosition.y, surfaceHeight), worldPosition.z)), 1);
}
