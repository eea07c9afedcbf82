// A room's walls and furniture, in baked light, in the tank's shadow and in the light that the tank gives.
@property sampler2D mainTexture
@property sampler2D glossTexture
@property sampler2D dayLightTexture     // half the light by day
@property sampler2D nightLightTexture   // half the light at night
@property vec4 dayTint 1 1 1 1
@property vec4 nightTint 1 1 1 1
@property vec4 tankGlow 0.7 1 0.9 0
@property vec4 shadeColour 0.5 0.5 0.5 1   // of cut faces; it is 0.5 by day and 0.1 at night
@property vec4 roomFadeRange 20 100 0 0
@keywords ROOM_OUTSIDE_VIEW
@include Mesh.glsl
@include Water.glsl
VARYING vec2 lightUV;
VARYING vec3 lampColour;

const float KeptAroundTank = 60.0;

vec3 NearestInTank(vec3 point) { return clamp(point, waterMin.xyz, waterMin.xyz + waterSize.xyz); }

// What is near the camera gives way, unless it is near the tank too.
bool IsCutAway() {
#ifdef ROOM_OUTSIDE_VIEW
    float reach = min(roomFadeRange.y, distance(eye.xyz, NearestInTank(eye.xyz)) - KeptAroundTank);
    return distance(eye.xyz, worldPosition) < max(reach, roomFadeRange.x);
#else
    return false;
#endif
}

@vertex
// Of the host's own lamps, each by its share of the light. Without any, the scene's light has the lamp's colour already.
vec3 MeanLampColour() {
    if (lightCount < 0.5) return vec3(1);
    vec3 sum = vec3(0);
    for (int i = 0; i < min(int(lightCount), 4); ++i) sum += lightColours[i].rgb * lightColours[i].a;
    return sum / lightCount;
}

void main() {
    PlaceVertex();
    lightUV = meshUV1.xy;
    lampColour = Scattered(ambientLight.rgb) * MeanLampColour();
}

@pass 0 Forward
@fragment
const float WindowShare = 0.5;     // of the light by day, which the tank's shadow takes away
const float WindowWidth = 0.6;     // how much wider a shadow's edge gets with each unit from the tank
const float LampClearance = 3.0;   // between the tank's rim and its lamp

bool IsDay() { return shadeColour.r > 0.3; }

vec3 BakedLight() {
    if (IsDay()) return 2.0 * dayTint.rgb * textureLod(dayLightTexture, lightUV, 0.0).rgb;
    return 2.0 * nightTint.rgb * textureLod(nightLightTexture, lightUV, 0.0).rgb;
}

// The box of the tank and its base.
vec3 TankMin() { return vec3(waterMin.x, tankFoot, waterMin.z); }
vec3 TankMax() { return waterMin.xyz + waterSize.xyz; }

// The share of the light from all around that the tank leaves: half of it at its foot, and less on a wall close behind it.
float Openness(vec3 normal) {
    vec3 toTank = clamp(worldPosition, TankMin(), TankMax()) - worldPosition;
    float away = max(length(toTank), 0.01);
    float covered = 1.0 - away * inversesqrt(away * away + 0.25 * waterSize.y * waterSize.y);
    return 1.0 - covered * clamp(0.5 + 0.4 * dot(normal, toTank) / away, 0.0, 1.0);
}

// The share of the window's light that the tank hides.
float Shadow() {
    vec3 toMin = (TankMin() - worldPosition) / toWindow.xyz;
    vec3 toMax = (TankMax() - worldPosition) / toWindow.xyz;
    vec3 entries = min(toMin, toMax);
    vec3 exits = max(toMin, toMax);
    float entry = max(entries.x, max(entries.y, entries.z));
    float exit = min(exits.x, min(exits.y, exits.z));
    float blur = WindowWidth * max(entry, 0.0) + 1.0;
    // The way through the tank counts; it is negative where the ray to the window passes the tank.
    return smoothstep(-blur, blur, exit - max(entry, 0.0)) * step(0.0, exit);
}

// The light that a level, shining rectangle throws on the surface. `up` is the side on which it shines.
float LightFrom(float height, float up, float reach, vec3 normal) {
    vec2 inset = 0.1 * waterSize.xz;
    vec2 nearest = clamp(worldPosition.xz, waterMin.xz + inset, waterMin.xz + waterSize.xz - inset);
    vec3 towards = vec3(nearest.x, height, nearest.y) - worldPosition;
    float squared = dot(towards, towards);
    towards *= inversesqrt(squared + 0.01);
    float leaving = smoothstep(-0.35, 0.65, -up * towards.y);
    float spread = 1.0 + squared / (reach * reach);
    return leaving * max(0.15 + 0.85 * dot(normal, towards), 0.0) / (spread * spread);
}

// An open lamp lights what lies below it; the water sends some of its light up, and some through the panes.
vec3 TankLight(vec3 normal, float openness) {
    float top = waterMin.y + waterSize.y;
    float reach = waterSize.y + 0.1 * waterSize.x;
    float down = LightFrom(top + LampClearance, -1.0, reach, normal);
    float up = LightFrom(top, 1.0, reach, normal);

    vec3 toTank = mix(NearestInTank(worldPosition), waterMin.xyz + 0.5 * waterSize.xyz, 0.3) - worldPosition;
    float facing = clamp(0.25 + dot(normal, toTank) / max(length(toTank), 0.01), 0.0, 1.0);
    float near = facing / (1.0 + dot(toTank, toTank) / max(waterSize.x * waterSize.y, 1.0));
    return lampColour * (vec3(0.9, 1.0, 1.08) * (1.1 * down * openness + 0.9 * up) + 0.2 * tankGlow.rgb * near * openness);
}

// The tank's blurred image in a polished surface.
vec3 Sheen(vec3 normal) {
    vec3 toTank = NearestInTank(worldPosition) - worldPosition;
    vec3 mirrored = reflect(-ToViewer(worldPosition), normal);
    float image = pow(max(dot(mirrored, toTank / max(length(toTank), 0.01)), 0.0), 12.0);
    return 0.3 * tankGlow.rgb * lampColour * texture(glossTexture, uv).r * image / (1.0 + dot(toTank, toTank) / max(waterSize.x * waterSize.y, 1.0));
}

void main() {
    if (IsCutAway()) discard;
    vec3 normal = SurfaceNormal();
    float openness = Openness(normal);
    vec3 light = BakedLight() * openness;
    if (IsDay()) light *= 1.0 - WindowShare * clamp(2.0 * dot(normal, toWindow.xyz), 0.0, 1.0) * Shadow();
    vec3 albedo = texture(mainTexture, uv).rgb * vertexColor.rgb;
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    result = vec4(SoftClip(albedo * (light + TankLight(normal, openness)) + Sheen(normal)) + dither / 255.0, 1);
}

// Closes furniture that is cut open. Walls have an alpha of 0, and stay invisible from behind.
@pass 1 CutFaces
@cull front
@fragment
void main() {
    if (vertexColor.a < 0.5 || IsCutAway()) discard;
    result = vec4(shadeColour.rgb * vertexColor.rgb * texture(mainTexture, uv).rgb, 1);
}
