// The sections of the composite that change a pixel's colour by itself.
@keywords EXPOSURE FILMIC_TONE DARKNESS LOOKUP_TEXTURE LOOKUP_VOLUME COLOUR_TINT RED_TINT RED_GREEN_BOOST
@include effects/Luminance.glsl
uniform vec4 colourBoost;        // brightness, contrast, vibrance, the boost of red against green
uniform vec4 colourLevels;       // the lift of black, and the grey that contrast leaves alone
uniform vec4 filterColour;
uniform vec4 colourMode;         // the tint; for a lookup, alpha is its share
uniform vec4 darkness;           // the luminance shift's amount and threshold; z belongs to the vignette
uniform sampler2D lookupTexture;
uniform vec4 lookupTextureTexelSize;
uniform sampler3D lookupVolume;
uniform vec4 lookupVolumeSize;   // 1 / side, side - 1
uniform sampler2D measuredLuminance;

const float ComfortableLuminance = 0.4;

vec3 Exposed(vec3 colour) {
#ifdef EXPOSURE
    colour *= clamp(ComfortableLuminance / max(AdaptedLuminance(), 1e-3), exposure.x, exposure.y);
#endif
#ifdef FILMIC_TONE
    colour = 1.0 - exp(-colour * (0.9 + 1.1 * colour));
#endif
#ifdef DARKNESS
    // In the dark, the eye sees a bluish grey.
    if (darkness.x > 0.0) {
        float night = max(1.0 - texture(measuredLuminance, vec2(0.5)).r / max(darkness.y, 1e-4), 0.0);
        colour = mix(colour, Luminance(colour) * vec3(0.75, 1.0, 1.5), min(night * darkness.x, 1.0));
    }
#endif
    return colour;
}

vec3 Corrected(vec3 colour) {
    float saturation = (Brightest(colour) - min(colour.r, min(colour.g, colour.b))) / max(Brightest(colour), 1e-4);
    colour += (colour - Luminance(colour)) * 0.3 * colourBoost.z * (1.0 - saturation);
    colour = ((colour - colourLevels.y) * colourBoost.y + colourLevels.y) * colourBoost.x;
    colour += colourLevels.x * max(1.0 - colour, 0.0);
    return max(colour, 0.0) * mix(vec3(1), filterColour.rgb, filterColour.a);
}

vec3 FromLookupTexture(vec3 colour) {
    float side = lookupTextureTexelSize.w;
    vec3 cell = colour * (side - 1.0);
    float square = floor(cell.b);
    vec2 place = (cell.rg + 0.5 + vec2(square * side, 0)) * lookupTextureTexelSize.xy;
    vec2 next = place + vec2(side * lookupTextureTexelSize.x, 0);
    return mix(textureLod(lookupTexture, place, 0.0).rgb, textureLod(lookupTexture, next, 0.0).rgb, cell.b - square);
}

vec3 Remapped(vec3 colour) {
    vec3 shown = min(colour, 1.0);
#if defined(LOOKUP_TEXTURE)
    return mix(colour, FromLookupTexture(shown), colourMode.a);
#elif defined(LOOKUP_VOLUME)
    return mix(colour, textureLod(lookupVolume, (shown * lookupVolumeSize.y + 0.5) * lookupVolumeSize.x, 0.0).rgb, colourMode.a);
#elif defined(COLOUR_TINT)
    return 1.5 * sqrt(Luminance(colour)) * colourMode.rgb;
#elif defined(RED_TINT)
    return clamp(3.0 * Luminance(colour) - vec3(0, 1.2, 2), 0.0, 1.0);
#elif defined(RED_GREEN_BOOST)
    return max(colour + (shown.r - shown.g) * 0.1 * colourBoost.w * vec3(0.5, -0.5, 1), 0.0);
#else
    return colour;
#endif
}
