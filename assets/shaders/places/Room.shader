// A room's walls and furniture, in baked light and in the glow of the tank.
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
void main() {
    PlaceVertex();
    lightUV = meshUV1.xy;
}

@pass 0 Forward
@fragment
void main() {
    if (IsCutAway()) discard;
    vec3 normal = SurfaceNormal();
    vec3 day = dayTint.rgb * textureLod(dayLightTexture, lightUV, 0.0).rgb;
    vec3 night = nightTint.rgb * textureLod(nightLightTexture, lightUV, 0.0).rgb;
    vec3 light = 2.0 * mix(night, day, smoothstep(0.1, 0.5, shadeColour.r));

    vec3 toTank = mix(NearestInTank(worldPosition), waterMin.xyz + 0.5 * waterSize.xyz, 0.3) - worldPosition;
    vec3 towards = toTank / max(length(toTank), 0.01);
    vec3 glow = tankGlow.rgb / (1.0 + dot(toTank, toTank) / max(waterSize.x * waterSize.y, 1.0));
    vec3 mirrored = reflect(-ToViewer(worldPosition), normal);
    float sheen = texture(glossTexture, uv).r * pow(max(dot(mirrored, towards), 0.0), 12.0);
    vec3 albedo = texture(mainTexture, uv).rgb * vertexColor.rgb;
    vec3 color = albedo * (light + 0.3 * glow * clamp(0.25 + dot(normal, towards), 0.0, 1.0)) + 0.3 * sheen * glow;
    result = vec4(SoftClip(color), 1);
}

// Closes furniture that is cut open. Walls have an alpha of 0, and stay invisible from behind.
@pass 1 CutFaces
@cull front
@fragment
void main() {
    if (vertexColor.a < 0.5 || IsCutAway()) discard;
    result = vec4(shadeColour.rgb * vertexColor.rgb * texture(mainTexture, uv).rgb, 1);
}
