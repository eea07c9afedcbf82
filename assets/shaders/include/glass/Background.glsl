// The background of a wall, and its two side copies.
@include Mesh.glsl
@include Water.glsl

// Covers the wall; white while nothing is painted.
@property sampler2D paintTexture

#ifdef FRAGMENT
// The place whose light a point of the background has. A side copy is lit like the place in the tank whose mirror image it is.
vec3 LitPlace() {
    vec3 point = worldPosition;
    if (IsHostShown()) point.x = 2.0 * clamp(point.x, waterMin.x, waterMin.x + waterSize.x) - point.x;
    // Seen from below, a strip above the water would be a bright line all around it.
    if (eye.y < surfaceHeight) point.y = min(point.y, surfaceHeight - 0.01);
    return point;
}

vec3 PaintAt(vec3 point) {
    if (!IsHostShown()) return vec3(1);
    return texture(paintTexture, (vec2(point.x, worldPosition.y) - waterMin.xy) / waterSize.xy).rgb;
}

// The background lies behind the glass, where the net of light and the shadows are only a trace.
vec3 LightBehindGlass(vec3 point) {
    vec3 normal = SurfaceNormal();
    vec3 lampLight = LampLight(point);
    vec3 even = Exposure() * (LightAround(lampLight) + 0.5 * Scattered(lightColor.rgb) * lampLight);
    return mix(even, DiffuseInWater(LightAt(point, normal), normal), 0.35);
}

vec4 Dithered(vec3 color) {
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    return vec4(color + dither / 255.0, 1);
}

vec4 ShadeBackground(vec3 albedo) {
    vec3 point = LitPlace();
    return Dithered(ThroughWater(albedo * PaintAt(point) * LightBehindGlass(point), point));
}

// For a picture that keeps its own colours: the tank only makes it brighter or darker, until the moon colours everything.
vec4 ShadeUntinted(vec3 albedo) {
    vec3 point = LitPlace();
    vec3 painted = albedo * PaintAt(point);
    if (IsHostShown()) point.y = mix(point.y, surfaceHeight - 0.01, 0.6);   // its lower part stays almost as bright as the upper
    vec3 white = ThroughWater(LightBehindGlass(point), point);
    vec3 light = mix(vec3(max(white.r, max(white.g, white.b))), white, Moonlight());
    return Dithered(painted * light);
}
#endif
