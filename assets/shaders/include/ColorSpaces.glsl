// Conversions between colour spaces. Alpha stays as it is.

// Hue, saturation and brightness, each 0 to 1.
vec3 ToHsv(vec3 color) {
    float value = max(color.r, max(color.g, color.b));
    float range = value - min(color.r, min(color.g, color.b));
    float sixths = value == color.r ? color.g - color.b : value == color.g ? color.b - color.r + 2.0 * range : color.r - color.g + 4.0 * range;
    return vec3(fract(sixths / max(6.0 * range, 1e-6)), range / max(value, 1e-6), value);
}

vec3 FromHsv(vec3 hsv) {
    vec3 distances = abs(6.0 * fract(hsv.x) - vec3(3, 2, 4));   // of red from its opposite, of the others from themselves
    vec3 missing = clamp(vec3(2.0 - distances.r, distances.gb - 1.0), 0.0, 1.0);
    return hsv.z - hsv.z * hsv.y * missing;
}

// Between an image that holds linear light and one that holds the pixels' colours.
vec4 ToGamma(vec4 color) { return vec4(pow(max(color.rgb, 0.0), vec3(1.0 / 2.2)), color.a); }
vec4 ToLinear(vec4 color) { return vec4(pow(max(color.rgb, 0.0), vec3(2.2)), color.a); }
