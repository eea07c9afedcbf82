// The one pass that puts all sections together.
@keywords FRINGE FOCUS SILHOUETTES SPARES_HIGHLIGHTS DIRT
@include effects/AddedLight.glsl
@include effects/Detail.glsl
@include effects/Edges.glsl
@include effects/FocusRadius.glsl
@include effects/Fringe.glsl
@include effects/Outline.glsl
uniform sampler2D focusBuffer;
uniform vec4 dirt;   // y: how much light it needs, z: its intensity, w: the bloom's intensity, but at least 1
uniform sampler2D dirtTexture;
uniform sampler2D dirtLight;

vec3 Detailed(vec3 colour, float depth) {
    vec4 depths = DepthsAround(uv);
    vec4 luminances = LuminancesAround();
    float depthStep = DepthStep(depth, depths);
    colour = Smoothed(Sharpened(colour, luminances, depth, depthStep), luminances, depth, depthStep);
#if defined(FOCUS) || defined(MASKED_FOCUS)
    vec4 blurred = texture(focusBuffer, uv);
    colour = mix(colour, blurred.rgb, smoothstep(0.5, 1.5, blurred.a * MaxBlurRadius));
#endif
#ifdef SILHOUETTES
    vec4 outline = Outline(Silhouette(depth, depths));
    colour = colour * (1.0 - outline.a) + outline.rgb;
#endif
    return colour;
}

vec3 Glowing(vec3 colour) {
    vec3 light = GlowLight();
#ifdef DIRT
    light += texture(dirtTexture, uv).rgb * texture(dirtLight, uv).rgb * dirt.z * dirt.w * 4.0 / abs(dirt.y);
#endif
#ifdef SPARES_HIGHLIGHTS
    light *= 1.0 - 0.85 * clamp(colour, 0.0, 1.0);
#endif
    return colour + light;
}

vec4 Composite() {
#ifdef FRINGE
    vec4 source = Fringed();
#else
    vec4 source = Source();
#endif
    float depth = DepthAt(uv);
    vec3 colour = Glowing(Detailed(max(source.rgb, 0.0), depth));
    colour = Remapped(Corrected(Exposed(colour)));
    return vec4(Bordered(Dithered(Vignetted(colour), depth)), source.a);
}
