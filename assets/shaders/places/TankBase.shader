// The block that a tank stands on: satin lacquer with softened edges, lit by the room and a little by the tank above it.
@property vec4 surroundColour 0 0 0 1
@property vec4 surroundTint 0 0 0 0   // the direction of the room's light; zero without a room
@property sampler2D surroundTexture   // the surroundings that glass and lacquer reflect
@property vec4 baseMin 0 0 0 0
@property vec4 baseMax 0 0 0 0
@include Mesh.glsl
@include Water.glsl

const float Bevel = 0.4;

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
// Bends the normal near the block's outer edges, as if they were rounded.
vec3 Bevelled(vec3 normal) {
    vec3 beyond = worldPosition - clamp(worldPosition, baseMin.xyz + Bevel, baseMax.xyz - Bevel);
    return normalize(normal + (beyond - normal * dot(beyond, normal)) / Bevel);
}

// The room in a direction, blurred by `level`.
vec3 Surroundings(vec3 direction, float level) {
    float bearing = atan(abs(direction.x) + 1e-5, direction.z) / 3.14159;
    return textureLod(surroundTexture, vec2(bearing, 0.5 + 0.5 * direction.y), level).rgb;
}

void main() {
    vec3 normal = Bevelled(SurfaceNormal());
    vec3 toViewer = ToViewer(worldPosition);
    bool hasRoom = dot(surroundTint.xyz, surroundTint.xyz) > 0.0;
    vec3 toLight = hasRoom ? -normalize(surroundTint.xyz) : normalize(vec3(-0.45, 0.7, -0.55));
    float height = clamp((worldPosition.y - baseMin.y) / max(baseMax.y - baseMin.y, 0.01), 0.0, 1.0);
    float grain = texture(waterNoise, vec2((worldPosition.x + worldPosition.z) / 160.0, worldPosition.y / 2.5)).r;

    // Even black lacquer scatters a little of the room's light.
    vec3 albedo = surroundColour.rgb + 0.5 * Surroundings(vec3(0, -0.5, 1), 8.0);
    float diffuse = (0.5 + 0.6 * max(dot(normal, toLight), 0.0)) * mix(0.55, 1.0, height);
    vec3 color = albedo * diffuse * (0.92 + 0.16 * grain);

    vec3 mirrored = reflect(-toViewer, normal);
    float fresnel = 0.1 + 0.35 * pow(1.0 - max(dot(normal, toViewer), 0.0), 4.0);
    float highlight = pow(max(dot(mirrored, toLight), 0.0), 8.0);
    color += Surroundings(mirrored, 2.0) * (fresnel + 0.6 * highlight) * (0.85 + 0.3 * grain);

    // What faces upwards catches the light that leaves the tank. The tray is seen through the water above it.
    color += 0.22 * WaterGlow * Scattered(ambientLight.rgb) * max(normal.y, 0.0);
    vec3 onFloor = clamp(worldPosition, waterMin.xyz, waterMin.xyz + waterSize.xyz);
    bool isTray = normal.y > 0.5 && worldPosition.y < waterMin.y;
    result = vec4(isTray ? ThroughWater(0.6 * color, onFloor) : SoftClip(color), 1);
}
