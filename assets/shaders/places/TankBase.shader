// The cabinet that a tank stands on: satin lacquer with softened edges, lit by the room and a little by the tank above it.
@property vec4 surroundColour 0 0 0 1
@property vec4 surroundTint 0 0 0 0   // the direction of the room's light; zero without a room
@property sampler2D surroundTexture   // the surroundings that glass and lacquer reflect
@property vec4 baseMin 0 0 0 0
@property vec4 baseMax 0 0 0 0
@include Mesh.glsl
@include Water.glsl
@include Surroundings.glsl

const float Bevel = 0.4;
const float DoorWidth = 45.0;   // at most; there is an even number of doors
const float TopRail = 6.0;
const float Plinth = 7.0;

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
// Bends the normal near the block's outer edges, as if they were rounded.
vec3 Bevelled(vec3 normal) {
    vec3 beyond = worldPosition - clamp(worldPosition, baseMin.xyz + Bevel, baseMax.xyz - Bevel);
    return normalize(normal + (beyond - normal * dot(beyond, normal)) / Bevel);
}

vec3 Reflected(vec3 direction, float level) { return Surroundings(surroundTexture, worldPosition, direction, level); }

// 1 in the gaps around the doors in the front and the back, and 0 elsewhere.
float DoorGaps(vec3 normal) {
    float width = baseMax.x - baseMin.x;
    float doors = 2.0 * max(ceil(width / (2.0 * DoorWidth)), 1.0);
    float door = doors * (worldPosition.x - baseMin.x) / width;
    float toSide = abs(door - clamp(round(door), 1.0, doors - 1.0)) * width / doors;
    float bottom = baseMin.y + Plinth;
    float top = baseMax.y - TopRail;
    float toEnd = min(abs(worldPosition.y - bottom), abs(worldPosition.y - top));
    float away = min(worldPosition.y > bottom && worldPosition.y < top ? toSide : toEnd, toEnd);
    float blur = max(length(fwidth(worldPosition.xy)), 0.05);
    return step(0.9, abs(normal.z)) * (1.0 - smoothstep(0.15, 0.15 + blur, away)) * min(0.3 / blur, 1.0);
}

void main() {
    vec3 normal = Bevelled(SurfaceNormal());
    vec3 toViewer = ToViewer(worldPosition);
    bool hasRoom = dot(surroundTint.xyz, surroundTint.xyz) > 0.0;
    vec3 toLight = hasRoom ? -normalize(surroundTint.xyz) : normalize(vec3(-0.45, 0.7, -0.55));
    float height = clamp((worldPosition.y - baseMin.y) / max(baseMax.y - baseMin.y, 0.01), 0.0, 1.0);

    // Even black lacquer scatters a little of the room's light.
    vec3 albedo = surroundColour.rgb + 0.3 * Reflected(vec3(0.1, 0.2, -1), 6.0);
    float diffuse = (0.5 + 0.6 * max(dot(normal, toLight), 0.0)) * mix(0.55, 1.0, height);
    vec3 color = albedo * diffuse;

    vec3 mirrored = reflect(-toViewer, normal);
    float fresnel = 0.1 + 0.35 * pow(1.0 - max(dot(normal, toViewer), 0.0), 4.0);
    float highlight = pow(max(dot(mirrored, toLight), 0.0), 8.0);
    color += Reflected(mirrored, 3.0) * (fresnel + 0.6 * highlight);

    color *= 1.0 - 0.85 * DoorGaps(SurfaceNormal());

    // The light that leaves the tank falls on the rim, and comes back from the floor.
    // The tray is seen through the water above it.
    color += WaterGlow * Scattered(ambientLight.rgb) * (0.07 * (0.4 + height) + 0.2 * max(normal.y, 0.0));
    vec3 onFloor = clamp(worldPosition, waterMin.xyz, waterMin.xyz + waterSize.xyz);
    bool isTray = normal.y > 0.5 && worldPosition.y < waterMin.y;
    result = vec4(isTray ? ThroughWater(0.6 * color, onFloor) : SoftClip(color), 1);
}
