// A tank's surface from above: it bends the view into the water, and reflects the room and the light.
@queue 3002
@property vec4 surfaceTint 0.098 0.12 0.132 0
@include WaterSurface.glsl
uniform sampler2D sceneColor;

@pass 0 Forward
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite
@vertex
void main() { PlaceSurfaceVertex(RippleHeight(meshUV0.xy) + 0.26 * Meniscus(meshUV0.xy)); }
@fragment
void main() {
    vec2 slope = SurfaceSlope();
    vec3 normal = normalize(vec3(-slope.x, 1, -slope.y));
    vec3 toViewer = ToViewer(worldPosition);
    vec2 shift = ScreenShift(SeenSlope(slope) * 5.0);

    // The copy of the scene lacks what is see-through, such as fins. So only the change that the bending makes is laid over the picture.
    vec3 straight = texture(sceneColor, ScreenUV()).rgb;
    vec3 bent = texture(sceneColor, ScreenUV() + shift).rgb;
    vec3 loss = 1.0 - bent / max(straight, 0.02);
    float hidden = clamp(max(loss.r, max(loss.g, loss.b)), 0.0, 0.3);   // more would show the dark room behind a mirror wall
    vec4 color = vec4(max(bent - straight * (1.0 - hidden), 0.0), hidden);

    // A wave's flank catches the sky further up, where it is bright.
    vec3 mirrored = Reflection(reflect(-toViewer, normalize(normal + vec3(-slope.x, 0, -slope.y))), 0.95);
    mirrored = mix(mirrored, MirrorPicture(SeenSlope(slope) * 7.0), 0.35);
    float reflectance = 0.2 + 0.7 * pow(1.0 - clamp(dot(normal, toViewer), 0.0, 1.0), 3.0);
    color = mix(color, vec4(mirrored + surfaceTint.rgb, 1), reflectance);

    vec3 light = LightAround(LampLight(worldPosition));
    float flank = dot(slope, normalize(toViewer.xz + 1e-4));
    color.rgb += light * vec3(0.5, 0.7, 0.75) * (0.07 + 1.3 * max(-flank, 0.0) + 0.9 * Meniscus(uv));
    // Steep flanks catch the lamp itself, most of all those that face the viewer.
    color.rgb += mix(light, light.bbb, 0.4) * vec3(0.4, 0.5, 0.5) * sqrt(smoothstep(0.012, 0.5, 0.45 * length(slope) - 0.8 * flank));
    color.rgb += 0.25 * Scattered(Highlight(normal, toViewer, 1.0)) * LampLight(worldPosition);
    result = color;
}
