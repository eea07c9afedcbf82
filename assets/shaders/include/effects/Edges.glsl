// The sections of the composite at the picture's edges.
@keywords VIGNETTE MASKED_VIGNETTE BORDER MASKED_BORDER
@include effects/Colours.glsl
uniform vec4 vignetteColour;   // multiplies; alpha is the strength
uniform vec4 vignetteCentre;   // z: the radius that stays clear
uniform float vignetteShape;   // how much more a vertical distance counts
uniform sampler2D vignetteMask;
uniform vec4 borderColour;
uniform vec4 borderShape;      // across and up: where it starts, from the middle, and how steeply. With a mask, x is its opacity.
uniform sampler2D borderMask;

float VignetteCover() {
#ifdef MASKED_VIGNETTE
    return texture(vignetteMask, uv).a;
#else
    float outside = max(length((uv - vignetteCentre.xy) * vec2(1, vignetteShape)) - vignetteCentre.z, 0.0);
    return outside * outside;
#endif
}

vec3 Vignetted(vec3 colour) {
#if defined(VIGNETTE) || defined(MASKED_VIGNETTE)
    // A lamp near the edge stays white, unless the vignette closes.
    float spared = smoothstep(0.6, 1.0, Luminance(colour)) * step(darkness.z, 0.0);
    colour *= mix(vec3(1), vignetteColour.rgb, clamp(VignetteCover() * vignetteColour.a * (1.0 - spared) + darkness.z, 0.0, 1.0));
#endif
    return colour;
}

vec3 Bordered(vec3 colour) {
#if defined(MASKED_BORDER)
    vec4 mask = texture(borderMask, uv);
    colour = mix(colour, mask.rgb * borderColour.rgb, mask.a * clamp(borderShape.x, 0.0, 1.0));
#elif defined(BORDER)
    vec2 cover = clamp((abs(uv - 0.5) - borderShape.xz) * borderShape.yw, 0.0, 1.0);
    colour = mix(colour, borderColour.rgb, max(cover.x, cover.y));
#endif
    return colour;
}
