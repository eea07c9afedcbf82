// What lies behind a tank that stands in no room: a quiet, dim studio with a soft light overhead for glass and water to reflect,
// and a satin floor on which the tank's light falls.
@queue 1000
@cull off
@property float environmentLight 1
@keywords ONE_SIDED_REFLECTION TWO_SIDED_REFLECTION
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
vec3 Studio(vec3 direction) {
    float belowHorizon = direction.y + 0.06;
    vec3 color = mix(vec3(0.04, 0.048, 0.062), vec3(0.085, 0.105, 0.135), exp(-9.0 * belowHorizon * belowHorizon));
    color += vec3(0.75, 0.78, 0.8) * smoothstep(0.45, 0.95, direction.y);
    return color * environmentLight * mix(vec3(1.3, 1.7, 2.8), vec3(1), smoothstep(0.15, 0.4, environmentLight));
}

vec3 TankGlow() { return (WaterGlow + vec3(0.05, 0.05, 0)) * min(Scattered(ambientLight.rgb), 1.0); }

vec3 BeyondTank(vec3 point) { return point - clamp(point, waterMin.xyz, waterMin.xyz + waterSize.xyz); }

// The light that the air around the tank scatters into the view.
vec3 Halo(vec3 direction) {
    float along = max(dot(waterMin.xyz + 0.5 * waterSize.xyz - eye.xyz, direction), 0.0);
    return 0.3 * TankGlow() * exp(-2.4 * length(BeyondTank(eye.xyz + direction * along)) / waterSize.y);
}

// The blurred image of the water in the floor, which begins below that of the base.
float ImageInFloor(vec3 point, vec3 direction) {
    vec3 mirrored = vec3(direction.x, -direction.y, direction.z);
    vec2 toFaces = (waterMin.xz + waterSize.xz * step(mirrored.xz, vec2(0)) - point.xz) / mirrored.xz;
    float way = max(max(toFaces.x, toFaces.y), 0.0);
    vec3 hit = point + mirrored * way;
    float height = (hit.y - waterMin.y) / waterSize.y;
    float onTank = 1.0 - smoothstep(0.0, 2.0 + 0.35 * way, length(BeyondTank(hit).xz));
    return onTank * smoothstep(0.0, 0.16, height) * exp(-2.5 * max(height, 0.0));
}

// Lays the floor over the studio's colour. It fades out with the distance, so that there is no horizon.
vec3 WithFloor(vec3 color, vec3 direction) {
    float drop = eye.y - tankFoot;
    if (drop <= 0.0 || direction.y > -1e-3) return color;
    vec3 point = eye.xyz + direction * drop / -direction.y;
    float away = length(BeyondTank(point).xz) / waterSize.y;

    vec3 spill = 0.45 * TankGlow() * (0.35 + 0.65 * smoothstep(0.0, 0.35, away)) / pow(1.0 + 2.2 * away * away, 1.5);
    vec3 lit = 1.25 * Studio(vec3(0, -0.1, 1)) + spill + 0.55 * TankGlow() * ImageInFloor(point, direction);
    float contact = 1.0 - 0.7 * exp(-22.0 * max(away - 0.04, 0.0));
    return mix(color, lit * contact, exp(-0.45 * away * away));
}

void main() {
    vec3 direction = normalize(worldPosition);
    vec3 color = Studio(direction);
    if (IsHostShown() && volumeMax.x < 1e5) color = WithFloor(color + Halo(direction), direction);
#if defined(ONE_SIDED_REFLECTION) || defined(TWO_SIDED_REFLECTION)
    // A mirror in a tank sees the sky through the water, up to the place where the view leaves it.
    vec3 exits = (mix(volumeMin.xyz, volumeMax.xyz, step(0.0, direction)) - eye.xyz) / direction;
    vec3 exit = eye.xyz + direction * min(exits.x, min(exits.y, exits.z));
    if (IsHostShown() && IsInVolume(exit)) color = ThroughWater(color, exit);
#endif
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    result = vec4(color + dither / 255.0, 1);
}
