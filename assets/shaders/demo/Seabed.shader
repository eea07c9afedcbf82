// Everything solid in the seabed demo: mottled or, with SAND, rippled; in dappled light and soft shade; fading into the water.
@property vec4 tint 1 1 1 1
@property float gloss 0
@property float translucency 0
@include demo/Water.glsl
VARYING vec3 localPosition;
VARYING vec3 localNormal;

@pass 0 Forward
@keywords SAND
@cull off
@vertex
void main() {
    PlaceSwayingVertex();
    localPosition = meshPosition;
    localNormal = meshNormal;
}
@fragment
uniform sampler2D heights;   // see Height.shader
uniform mat4 worldToHeights;

// The share of a disc around the point that nothing covers from the light. A cover counts half at `reach` above the point.
float Openness(vec3 point, vec3 normal, float radius, float reach) {
    const int Taps = 16;
    float lift = 0.02 + 0.5 * radius * (1.0 - normal.y);   // or a steep side would cover itself
    float covered = 0.0;
    for (int i = 0; i < Taps; ++i) {
        vec3 offset = vec3(cos(i * 2.4), 0, sin(i * 2.4)) * sqrt((i + 0.5) / Taps) * radius;
        vec3 tap = point + offset + normal * (lift - min(dot(offset, normal), 0.0));
        vec2 place = (worldToHeights * vec4(tap, 1)).xy * 0.5 + 0.5;
        float above = place == clamp(place, 0.0, 1.0) ? textureLod(heights, place, 0.0).r - tap.y : 0.0;
        covered += smoothstep(0.0, 0.03 + 0.25 * radius, above) / (1.0 + max(above, 0.0) / reach);
    }
    return 1.0 - covered / Taps;
}

// The net of light that the waves cast, where its rays reach this point.
float Dapple(vec3 point) {
    vec2 place = (point - lightDirection.xyz * point.y / lightDirection.y).xz;
    return texture(patterns, place * 0.085 + sceneTime * 0.012).b + 0.5 * texture(patterns, place.yx * 0.13 - sceneTime * 0.015).b;
}

// Tilts the normal as if the surface were raised by `height`.
vec3 Bumped(vec3 normal, float height) {
    vec3 acrossX = cross(dFdy(worldPosition), normal);
    vec3 acrossY = cross(normal, dFdx(worldPosition));
    float area = dot(dFdx(worldPosition), acrossX);
    return normalize(abs(area) * normal - sign(area) * (dFdx(height) * acrossX + dFdy(height) * acrossY));
}

void main() {
    vec3 facing = SurfaceNormal();
#ifdef SAND
    vec2 place = worldPosition.xz * 0.1;
    vec4 pattern = texture(patterns, place);
    vec2 slope = vec2(texture(patterns, place + vec2(0.002, 0)).r, texture(patterns, place + vec2(0, 0.002)).r) - pattern.r;
    vec3 normal = normalize(facing - 4.8 * vec3(slope.x, 0, slope.y));
    vec3 albedo = tint.rgb * (0.6 + 0.3 * pattern.g + 0.24 * pattern.r + 0.2 * pattern.a);
#else
    vec3 place = localPosition * 0.25;
    vec3 sides = pow(abs(normalize(localNormal)), vec3(4));
    sides /= sides.x + sides.y + sides.z;
    vec4 pattern = texture(patterns, place.yz) * sides.x + texture(patterns, place.zx) * sides.y + texture(patterns, place.xy) * sides.z;
    vec3 normal = Bumped(facing, 0.05 * pattern.a);
    vec3 albedo = tint.rgb * vertexColor.rgb * (0.4 + 0.55 * pattern.g + 0.65 * pattern.a);
#endif
    float sun = Openness(worldPosition, facing, 0.09, 10.0) * (0.68 + 0.8 * Dapple(worldPosition));
    float sky = 0.2 + 0.8 * Openness(worldPosition, facing, 0.5, 4.0);
    vec3 toViewer = ToViewer(worldPosition);
    float incidence = dot(normal, lightDirection.xyz);
    vec3 fromSand = vec3(0.24, 0.24, 0.18) * (1.0 - normal.y * normal.y);
    vec3 light = (ambientLight.rgb + fromSand) * sky + lightColor.rgb * sun * max(incidence, translucency * (0.6 - incidence));
    vec3 color = albedo * light + sun * Highlight(normal, toViewer, gloss);

    // water swallows red first
    vec3 clarity = pow(vec3(1.0 - FogAmount(worldPosition)), vec3(3.2, 1.8, 1.7));
    result = Finish(mix(WaterColor(-toViewer), color, clarity));
}
