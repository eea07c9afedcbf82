uniform vec4 outlineColour;
uniform float outlineStrength;

// Premultiplied.
vec4 Outline(float silhouette) { return vec4(outlineColour.rgb, 1) * outlineColour.a * clamp(silhouette * outlineStrength, 0.0, 1.0); }
