// Conversions between colour spaces. Alpha stays as it is.

// Hue, saturation and brightness, each 0 to 1.
vec3 ToHsv(vec3 color) {
    float value = max(color.r, max(color.g, color.b));
    float range = value - min(color.r, min(color.g, color.b));
    vec3 differences = (color.gbr - color.brg) / max(range, 1e-6);   // all 0 for a grey
    float hue = value == color.r ? differences.r : value == color.g ? differences.g + 2.0 : differences.b + 4.0;
    return vec3(fract(hue / 6.0), range / max(value, 1e-6), value);
}

vec3 FromHsv(vec3 hsv) {
    vec3 hue = clamp(abs(fract(hsv.x + vec3(0, 2, 1) / 3.0) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
    return hsv.z * mix(vec3(1), hue, hsv.y);
}

// Between an image that holds linear light and one that holds the pixels' colours.
vec4 ToGamma(vec4 color) { return vec4(pow(max(color.rgb, 0.0), vec3(1.0 / 2.2)), color.a); }
vec4 ToLinear(vec4 color) { return vec4(pow(max(color.rgb, 0.0), vec3(2.2)), color.a); }
