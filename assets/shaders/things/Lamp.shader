// A lamp over a tank: a housing of dark metal, and a face of diodes behind frosted glass where the vertex colour is white.
@queue 2000
@property vec4 lampColour 2 2 2 2
@property sampler2D lampSurroundings
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
const float DiodeSpacing = 2.2;

vec3 Face() {
    vec2 cell = worldPosition.xz / DiodeSpacing;
    vec2 fromDiode = fract(cell) - 0.5;
    // From afar, and at a slant, the diodes merge into their mean.
    float diode = mix(exp(-22.0 * dot(fromDiode, fromDiode)), 0.14, smoothstep(0.15, 0.6, length(fwidth(cell))));
    return Scattered(lampColour.rgb) * (0.42 + 2.2 * diode);
}

vec3 Housing(vec3 normal, vec3 toViewer) {
    vec3 light = Scattered(min(ambientLight.rgb, 1.0));
    vec3 mirrored = reflect(-toViewer, normal);
    float grazing = pow(1.0 - min(abs(dot(normal, toViewer)), 1.0), 4.0);
    vec3 surroundings = texture(lampSurroundings, 0.5 + 0.49 * (mat3(view) * normal).xy).rgb;
    float sheen = 0.03 + 0.16 * smoothstep(-0.1, 0.9, mirrored.y) + 0.2 * pow(max(dot(mirrored, normalize(vec3(-0.5, 0.3, -0.8))), 0.0), 6.0);
    // The lit water shines back on what hangs over it.
    vec3 fromWater = WaterGlow * 0.3 * smoothstep(-0.5, 1.0, -normal.y);
    return light * (vec3(0.07, 0.075, 0.085) + vec3(0.9, 0.95, 1.0) * sheen + fromWater) + surroundings * (0.06 + 0.2 * grazing);
}

void main() {
    vec3 color = mix(Housing(SurfaceNormal(), ToViewer(worldPosition)), Face(), vertexColor.a);
    result = vec4(SoftClip(color), 1);
}
