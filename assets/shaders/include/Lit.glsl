// The scene's light, ambient light, probe and fog. Colours are in gamma space and may exceed 1.
@include Camera.glsl
uniform vec4 lightDirection;   // the unit vector towards the light
uniform vec4 lightColor;       // times its intensity; black without a light
uniform vec4 ambientLight;
uniform samplerCube probe;
uniform vec4 probeWeights;   // in a reflection: x of the probe, y of the ambient light, which stands in where no probe reaches
uniform vec4 fogColor;       // alpha is 1 with fog and 0 without
uniform vec4 fogRange;       // x: the distance where it starts; y: where it hides everything

struct Surface {
    vec3 position;   // in the world
    vec3 normal;     // a unit vector
    vec3 albedo;
    float gloss;          // 0 is matte, 1 has a small bright highlight and a sharp reflection
    float reflectivity;   // the share of the reflection in its colour
};

// The light that falls on a matte surface.
vec3 DiffuseLight(vec3 normal) { return ambientLight.rgb + lightColor.rgb * max(dot(normal, lightDirection.xyz), 0.0); }

vec3 Highlight(vec3 normal, vec3 toViewer, float gloss) {
    vec3 between = lightDirection.xyz + toViewer;
    float alignment = dot(normal, between) / max(length(between), 1e-6);
    float lit = clamp(4.0 * dot(normal, lightDirection.xyz), 0.0, 1.0);
    return lightColor.rgb * gloss * lit * pow(clamp(alignment, 1e-6, 1.0), exp2(2.0 + 6.0 * gloss));
}

// The surroundings in a direction, blurred the more the lower the gloss is.
vec3 Reflection(vec3 direction, float gloss) {
    float level = (1.0 - gloss) * float(textureQueryLevels(probe) - 1);
    return probeWeights.x * textureLod(probe, direction, level).rgb + probeWeights.y * ambientLight.rgb;
}

// The colour of a surface before fog.
vec3 Shade(Surface surface) {
    vec3 toViewer = ToViewer(surface.position);
    vec3 color = surface.albedo * DiffuseLight(surface.normal);
    if (surface.reflectivity > 0.0) color = mix(color, Reflection(reflect(-toViewer, surface.normal), surface.gloss), surface.reflectivity);
    return color + Highlight(surface.normal, toViewer, surface.gloss);
}

// How much of a point in the world the fog hides, from 0 to 1.
float FogAmount(vec3 point) {
    return fogColor.a * clamp((distance(eye.xyz, point) - fogRange.x) / max(fogRange.y - fogRange.x, 1e-6), 0.0, 1.0);
}

vec3 ApplyFog(vec3 color, vec3 point) { return mix(color, fogColor.rgb, FogAmount(point)); }
