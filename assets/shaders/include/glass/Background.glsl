// The background of a wall, and its two side copies.
@include Mesh.glsl
@include Water.glsl

// Covers the wall; white while nothing is painted.
@property sampler2D paintTexture

#ifdef FRAGMENT
vec4 ShadeBackground(vec3 albedo) {
    // A side copy is lit like the place in the tank whose mirror image it is.
    vec3 point = worldPosition;
    if (IsHostShown()) {
        point.x = 2.0 * clamp(point.x, waterMin.x, waterMin.x + waterSize.x) - point.x;
        albedo *= texture(paintTexture, (point.xy - waterMin.xy) / waterSize.xy).rgb;
    }

    // Seen from below, a strip above the water would be a bright line all around it.
    if (eye.y < surfaceHeight) point.y = min(point.y, surfaceHeight - 0.01);

    // The background lies behind the glass, where the net of light and the shadows are only a trace.
    vec3 normal = SurfaceNormal();
    vec3 lampLight = LampLight(point);
    vec3 even = Exposure() * (LightAround(lampLight) + 0.5 * Scattered(lightColor.rgb) * lampLight);
    vec3 light = mix(even, DiffuseInWater(LightAt(point, normal), normal), 0.35);
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    return vec4(ThroughWater(albedo * light, point) + dither / 255.0, 1);
}
#endif
