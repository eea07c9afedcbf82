// The light under water: lamps, shadows, caustics, the colour of depth, shafts of light and fog.
// Whatever lies in a tank or a dive site ends its fragment stage with
//     result = vec4(ThroughWater(ShadeInWater(surface), worldPosition), alpha);
// Without a host, as in a portrait, the same two calls give plain light and no water.
@keywords LIGHT_EFFECTS SIMPLE_SHADING FINE_SHADING DIVE_WATER
@include Lit.glsl
@include World.glsl

// The width of one repeat of the caustics, and the share of a host's light that a screen can show. A tank is lit about twice as brightly
// as that, a dive site a little less; both leave the exposure to the shaders.
#ifdef DIVE_WATER
const float CausticsTile = 130.0;
const float HostExposure = 1.3;
const vec3 Warmth = vec3(1.22, 1.04, 0.88);   // so that near things keep their reds
#else
const float CausticsTile = 46.0;
const float HostExposure = 0.44;
const vec3 Warmth = vec3(1.11, 1.03, 0.89);   // a lamp is warmer than what the water scatters
#endif
#if defined(ON_GROUND) && !defined(DIVE_WATER)
const float NetStrength = 0.45;   // on pale sand the full net of light would outshine everything else
#else
const float NetStrength = 1.0;
#endif
const vec3 Absorption = vec3(0.0024, 0.0013, 0.0002);   // per unit of the light's way: red goes first
const vec3 WaterGlow = vec3(0.05, 0.30, 0.47);          // the colour of a long way through lit, clear water

float Exposure() { return IsHostShown() ? HostExposure : 0.8; }

// Spreads some of a light's blue over green and red, so that by moonlight things keep their shapes and a trace of their colours.
vec3 Scattered(vec3 light) { return light + vec3(0.52, 0.95, 0.72) * max(light.b - max(light.r, light.g), 0.0); }

// 0 by day, and almost 1 in the blue light of the night.
float Moonlight() { return max(1.0 - max(lightColor.r, lightColor.g) / max(lightColor.b, 1e-3), 0.0) * step(1e-3, lightColor.b); }

// Brings bright colours smoothly up to white, where clipping would flatten them.
vec3 SoftClip(vec3 color) {
    vec3 excess = max(color - 0.72, 0.0);
    return min(color, 0.72) + 0.28 * excess / (excess + 0.28);
}

// The light below the bar that hangs over a tank without lamps of its own: bright in the middle, and dimmer in the corners.
float BarLight(vec2 fromCentre, float descent) {
    return mix(0.7, 1.16, exp2(-(1.2 + descent) * dot(fromCentre, fromCentre * vec2(1.4, 0.25))));
}

// The share and colour of the scene light that reaches a point: everything in open water, else what the lamps' soft cones give.
vec3 LampLight(vec3 point) {
#ifdef DIVE_WATER
    return vec3(1);
#else
    if (!IsHostShown()) return vec3(1);
    float descent = clamp(1.0 - (point.y - waterMin.y) / waterSize.y, 0.0, 1.0);
    // From 0 in the middle to 1 at the glass.
    vec2 fromCentre = clamp(abs(point.xz - waterMin.xz - 0.5 * waterSize.xz) / max(0.5 * waterSize.xz, 1.0), 0.0, 1.0);
    if (lightCount < 0.5) return vec3(BarLight(fromCentre, descent));
    vec3 light = vec3(lightNormaliser);
    for (int i = 0; i < min(int(lightCount), 4); ++i) {
        float radius = max(lightShapes[i].z + lightShapes[i].w * descent, 0.01);
        float offAxis = distance(point.xz, lightShapes[i].xy) / radius;
        light += lightColours[i].rgb * lightColours[i].a * (0.88 * exp2(-offAxis * offAxis) + 0.2 / (1.0 + 0.3 * offAxis * offAxis));
    }
    // The lower corners get light from one side only.
    light *= 1.0 - 0.5 * descent * smoothstep(0.45, 1.0, fromCentre.x);
    return light;
#endif
}

// The light from all around at a point with this `LampLight`. By day the room gives a little of it, the same everywhere.
vec3 LightAround(vec3 lampLight) {
    return Scattered(ambientLight.rgb) * lampLight + (IsHostShown() ? daylight * vec3(0.94, 1.0, 1.02) : vec3(0));
}

// Where the light that reaches a point has passed the surface. Refraction makes it steeper than it was.
vec2 SurfaceEntry(vec3 point) { return point.xz + lightDirection.xz * 0.75 * WaterDepthOf(point); }

// The factor by which the waves gather or spread the light at a point; about 1 on average.
vec3 Caustics(vec3 point) {
#if defined(LIGHT_EFFECTS) && defined(FRAGMENT)
    vec3 net = texture(causticsTexture, SurfaceEntry(point) / CausticsTile).rgb;
    float patches = textureLod(waterNoise, point.xz / 110.0 + worldTime.x * vec2(0.21, 0.13), 0.0).g;
    float focus = smoothstep(0.0, 9.0, WaterDepthOf(point)) * (0.3 + 1.0 * patches);
    // The moon is a single small light, so its net is much crisper than that of a lamp.
    return mix(vec3(1), mix(0.78 + vec3(2.1, 1.95, 1.7) * net, 0.7 + vec3(5.0, 5.0, 4.6) * net, Moonlight()), focus);
#else
    return vec3(1);
#endif
}

// The share of the light from above that creatures and items let through to a point. Shadows blur with the distance.
float LightFromAbove(vec3 point) {
#if defined(SIMPLE_SHADING) || defined(FINE_SHADING)
    if (!IsHostShown()) return 1.0;
    bool isOpenWater = volumeMax.x > 1e5 && depthMapSize.y > 0.0;
    vec3 size = isOpenWater ? depthMapSize.xyz : waterSize.xyz;
    vec3 place = (point - (isOpenWater ? depthMapMin.xyz : waterMin.xyz)) / size;
    vec4 depths = textureLod(shadowMapTexture, place.xz, 0.0);
    // Heights above the point, in units.
    vec2 means = (1.0 - place.y - depths.xz) * size.y;
    vec2 squares = max(depths.yw - depths.xz * depths.xz, 0.0) * size.y * size.y;
    // A slope must not shade itself.
    vec2 above = max(means - vec2(0.12, 0.4), 0.0);
    vec2 covered = above * above / (squares + vec2(0.02, 0.1) + above * above);
    // What covers only a part lies higher than the mean. Close by it casts a sharp shadow, within the soft one of its surroundings.
    float gap = above.x / max(covered.x, 0.05);
    float left = 1.0 - max(covered.x * (1.0 - smoothstep(0.5, 8.0, gap)), covered.y);
    // The sides of what covers a point take some of the slanting light too.
    float cover = 1.0 - left * left;
#ifdef DIVE_WATER
    // The map ends where the diver's view grows dim.
    vec2 inside = min(place.xz, 1.0 - place.xz);
    cover *= 0.55 * smoothstep(0.0, 0.03, min(inside.x, inside.y));
#endif
    return 1.0 - min(2.6 * depthMapShading, 0.9) * cover;
#else
    return 1.0;
#endif
}

// The light at a point, before a surface takes it.
struct WaterLight {
    vec3 direct;    // from `lightDirection`, with shadows and caustics
    vec3 ambient;   // from all around
};

// `normal` is that of the surface at the point, or zero.
WaterLight LightAt(vec3 point, vec3 normal) {
    vec3 left = Exposure() * exp(-Absorption * min(WaterDepthOf(point), 120.0));
    vec3 lampLight = LampLight(point);
    vec3 direct = Scattered(lightColor.rgb) * lampLight * left * (IsHostShown() ? Warmth : vec3(1));
    vec3 around = LightAround(lampLight) * left;
#ifdef DIVE_WATER
    around *= Warmth;
#endif
    // A flank isn't shaded by its own back, and the net of light would be drawn out into streaks on it.
    float unshaded = LightFromAbove(point + 2.0 * vec3(normal.x, 0, normal.z));
    vec3 caustics = mix(vec3(1), Caustics(point), NetStrength * unshaded * unshaded * (1.0 - 0.7 * dot(normal.xz, normal.xz)));
    return WaterLight(direct * unshaded * caustics, around * mix(0.7, 1.0, unshaded));
}

// The light that a matte surface takes. Water wraps the direct light around things; the sand sends some back up, a little warmer.
// Flanks get the most of what the water and the glass scatter, which keeps a fish's colours bright.
vec3 DiffuseInWater(WaterLight light, vec3 normal) {
    float facing = max((dot(normal, lightDirection.xyz) + 0.3) / 1.3, 0.0);
    vec3 surroundings = mix(vec3(0.95, 0.92, 0.84), vec3(0.96, 1.0, 1.08), 0.5 + 0.5 * normal.y);
    return light.direct * 0.74 * facing + light.ambient * surroundings * (1.0 + 0.36 * dot(normal.xz, normal.xz));
}

// The colour of a surface before the water between it and the viewer. `translucency`, from 0 to 1, is the share of the light on its
// back that shines through, as with fins and leaves.
vec3 ShadeInWater(Surface surface, float translucency) {
    WaterLight light = LightAt(surface.position, surface.normal);
    vec3 toViewer = ToViewer(surface.position);
    vec3 shining = translucency * 0.8 * light.direct * max(0.25 - dot(surface.normal, lightDirection.xyz), 0.0);
    vec3 color = surface.albedo * (DiffuseInWater(light, surface.normal) + shining);
    if (surface.reflectivity > 0.0) {
        vec3 mirrored = Reflection(reflect(-toViewer, surface.normal), surface.gloss);
        color = mix(color, mirrored * mix(Exposure(), 1.0, probeWeights.x), surface.reflectivity);
    }

    // A glossy surface has a highlight, and a cool sheen where it turns away from the viewer.
    vec3 highlight = Highlight(surface.normal, toViewer, surface.gloss) * light.direct / max(lightColor.rgb, 0.01);
    float grazing = pow(1.0 - min(abs(dot(surface.normal, toViewer)), 1.0), 3.0);
    return color + 0.6 * highlight + surface.gloss * grazing * light.ambient * vec3(0.3, 0.5, 0.6);
}

vec3 ShadeInWater(Surface surface) { return ShadeInWater(surface, 0.0); }

// How far the view from a point to the viewer runs through the water.
float WaterPathOf(vec3 point, vec3 toViewer) {
    if (!IsHostShown() || !IsInVolume(point)) return 0.0;
    vec3 top = vec3(volumeMax.x, surfaceHeight, volumeMax.z);
    // The showcase's volume has no limits, but its water begins at its front.
    vec3 bottom = vec3(volumeMin.xy, max(volumeMin.z, waterMin.z));
    vec3 exits = abs(mix(bottom, top, step(0.0, toViewer)) - point) / max(abs(toViewer), 1e-4);
    return point.y > surfaceHeight ? 0.0 : min(min(exits.x, exits.y), min(exits.z, distance(eye.xyz, point)));
}

// The light that the water itself gets at a point: more near the surface, under the lamps and in the shafts between the waves.
vec3 GlowAt(vec3 point) {
    float depth = WaterDepthOf(point);
    float brightness = 0.55 + 1.0 * exp(-depth / 20.0);
#ifdef LIGHT_EFFECTS
    vec2 entry = SurfaceEntry(point) * vec2(1.0 / 52.0, 1.0 / 190.0);
    float shafts = textureLod(waterNoise, entry + worldTime.x * vec2(0.16, 0.05), 0.0).b +
                   textureLod(waterNoise, entry - worldTime.x * vec2(0.11, 0.07), 0.0).a;
    brightness += (1.5 + 1.2 * Moonlight()) * (smoothstep(0.85, 1.45, shafts) - 0.2) * exp(-depth / 22.0);
#endif
    return brightness * LightAround(LampLight(point));
}

// The colour of endless open water in a direction: bright towards the sun, dark towards the depth.
vec3 OpenWaterColour(vec3 direction) {
    vec3 color = mix(lowerWaterColour.rgb, upperWaterColour.rgb, smoothstep(-0.45, 0.6, direction.y));
    float sunward = pow(max(dot(direction, lightDirection.xyz), 0.0), 3.0);
    return color + sunward * (0.35 * upperWaterColour.rgb + 0.12);
}

// The light that the shafts from the surface add to the first `path` units of the view. They are sampled on upright cylinders around
// the eye, which keeps them straight.
vec3 OpenWaterShafts(vec3 direction, float path) {
    float light = 0.0;
#ifdef LIGHT_EFFECTS
    for (int i = 0; i < 4; ++i) {
        float radius = 70.0 + 62.0 * float(i);
        float way = radius / max(length(direction.xz), 0.05);
        vec3 point = eye.xyz + direction * way;
        vec2 entry = SurfaceEntry(point) / 240.0 + 0.37 * float(i);
        float shaft = textureLod(waterNoise, entry + worldTime.x * vec2(0.1, 0.04), 0.0).b +
                      textureLod(waterNoise, entry - worldTime.x * vec2(0.07, 0.05), 0.0).a;
        float seen = smoothstep(way - 60.0, way + 40.0, path) * smoothstep(-30.0, 50.0, surfaceHeight - point.y);
        light += smoothstep(0.9, 1.5, shaft) * exp(-WaterDepthOf(point) / 150.0) * seen;
    }
#endif
    return shaftStrength * light * (upperWaterColour.rgb + vec3(0.45, 0.4, 0.25));
}

// A thing at the end of the diver's sight, or beyond, has exactly the colour of the open water.
vec3 ThroughOpenWater(vec3 color, vec3 direction, float path) {
    path = min(path, clearDistance + fogDistance);
    float left = 1.0 - max(path - clearDistance, 0.0) / max(fogDistance, 1.0);
    float seen = left * (0.55 + 0.45 * left);
    return SoftClip(mix(OpenWaterColour(direction), color * exp(-waterAbsorption.rgb * path), seen) + OpenWaterShafts(direction, path));
}

// The colour that reaches the viewer from a point: tinted and veiled by the water on the way, and by the fog of cloudy water.
vec3 ThroughWater(vec3 color, vec3 point) {
#ifdef DIVE_WATER
    return ThroughOpenWater(color, -ToViewer(point), distance(eye.xyz, point));
#endif
    vec3 toViewer = ToViewer(point);
    float path = WaterPathOf(point, toViewer);
    if (path > 0.0) {
        vec3 glow = (GlowAt(point + toViewer * path * 0.25) + GlowAt(point + toViewer * path * 0.75)) * 0.5;
        float veil = 1.0 - exp(-path / 95.0 - path * path / 3400.0);   // grows faster towards the back row
        // More than real water takes, so that even a shallow tank has a near side and a far one.
        color = color * exp(-2.8 * Absorption * path) * (1.0 - 0.7 * veil) + WaterGlow * glow * veil;
    }
    if (fogColor.a <= 0.0) return SoftClip(color);
    // The fog's colour is that of full daylight.
    vec3 fog = fogColor.rgb * (IsHostShown() ? min(LightAround(LampLight(point)), 1.0) : vec3(1));
    return mix(SoftClip(color), fog, FogAmount(point));
}
