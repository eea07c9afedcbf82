// A lamp over a tank: a housing of dark metal, and a face of diodes behind frosted glass where the vertex colour is white.
@queue 2000
@property vec4 lampColour 2 2 2 2
@property float lampFaceHeight -1000
@property float lampMarked 0
@property sampler2D lampSurroundings
@include Mesh.glsl
@include Water.glsl
@include Surroundings.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
const float DiodeSpacing = 2.2;
const float RibSpacing = 1.1;

// 1 while a pattern of these cells is sharp on the screen, and 0 where it has to merge into its mean.
float Resolved(vec2 cell) { return 1.0 - smoothstep(0.2, 0.6, length(fwidth(cell))); }

vec3 Glow() { return Scattered(lampColour.rgb) * vec3(0.96, 1.0, 1.06); }

vec3 Face() {
    vec2 cell = worldPosition.xz / DiodeSpacing;
    vec2 fromDiode = fract(cell) - 0.5;
    return Glow() * vec3(0.93, 0.97, 1.0) * (0.46 + 1.2 * mix(0.12, exp(-26.0 * dot(fromDiode, fromDiode)), Resolved(cell)));
}

vec3 Housing(vec3 normal, vec3 toViewer) {
    // Cooling ribs run along the top.
    float rib = worldPosition.z / RibSpacing;
    float isTop = step(0.99, normal.y) * step(lampFaceHeight, worldPosition.y);
    normal = normalize(normal + vec3(0, 0, 0.45 * sin(6.2832 * rib) * isTop * Resolved(vec2(rib, 0))));

    vec3 mirrored = reflect(-toViewer, normal);
    float grazing = pow(1.0 - min(abs(dot(normal, toViewer)), 1.0), 4.0);
    vec3 surroundings = Surroundings(lampSurroundings, worldPosition, mirrored, 2.0);
    float sheen = 0.16 * smoothstep(-0.1, 1.0, mirrored.y) + 0.3 * pow(max(dot(mirrored, normalize(vec3(-0.3, 0.35, -0.8))), 0.0), 8.0);
    // The lit water shines back on what hangs over it.
    vec3 fromWater = WaterGlow * 0.45 * smoothstep(-0.6, 1.0, -normal.y) * exp(-0.12 * max(worldPosition.y - surfaceHeight, 0.0));
    vec3 lit = Scattered(min(ambientLight.rgb, 1.0)) * (vec3(0.09, 0.097, 0.11) + vec3(0.86, 0.93, 1.0) * sheen + fromWater);

    // The frosted glass shows as a bright line around the lower edge, so that the lamp looks lit from above too.
    float aboveFace = worldPosition.y - lampFaceHeight;
    float line = 1.0 - smoothstep(0.16, 0.16 + max(fwidth(aboveFace), 0.04), abs(aboveFace));
    float spill = 0.36 * line + 0.05 * exp(-2.0 * abs(aboveFace));
    return lit + surroundings * (0.1 + 0.2 * grazing) + Glow() * spill;
}

void main() {
    vec3 housing = SoftClip(Housing(SurfaceNormal(), ToViewer(worldPosition)));
    // The selected lamp has a green housing, and keeps the colour of its light.
    float edge = smoothstep(0.5, 0.2, abs(worldPosition.y - lampFaceHeight));
    housing = mix(housing, vec3(0, 1, 0), lampMarked * (0.3 + 0.7 * edge));
    result = vec4(mix(housing, Face(), vertexColor.a), 1);
}
