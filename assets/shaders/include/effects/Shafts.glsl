// What a light in view does to the lens. Distances are shares of the picture's height.
uniform vec4 shaftsLight;      // its place in the viewport, the rays' turn, and its angle around the middle
uniform vec4 shaftsTint;
uniform vec4 shaftsRays;       // the core's brightness and size, the rays' falloff and brightness
uniform vec4 shaftsFans[2];    // length, half the number of spikes, width, turn
uniform vec4 shaftsSpots[4];   // y: size, z: position, w: brightness
uniform vec4 shaftsRing;       // radius, sharpness, brightness
uniform sampler2D shaftsPattern;
uniform sampler2D shaftsSource;

const float Turn = 6.2831853;

float Fan(vec4 fan, float angle, float reach) {
    float aside = abs(sin((angle + shaftsLight.w + fan.w) * fan.y)) * reach / fan.y;
    return 0.25 * exp(-aside / fan.z - reach / max(fan.x, 1e-4));
}

float Spot(vec4 spot, vec2 fromMiddle, vec2 light) {
    return spot.w * (1.0 - smoothstep(0.6, 1.0, distance(fromMiddle, -light * spot.z) / max(spot.y, 1e-4)));
}

vec4 Shafts() {
    vec2 fromMiddle = (uv - 0.5) * vec2(Aspect(), 1);
    vec2 light = (shaftsLight.xy - 0.5) * vec2(Aspect(), 1);
    vec2 away = fromMiddle - light;
    float reach = length(away);
    float angle = atan(away.y, away.x + 1e-6);

    float amount = shaftsRays.x * shaftsRays.y / (reach + 0.1 * shaftsRays.y + 1e-4);
    amount += 4.0 * shaftsRays.w * textureLod(shaftsPattern, vec2(angle / Turn, shaftsLight.z), 0.0).r * exp(-reach * shaftsRays.z);
    for (int i = 0; i < 2; ++i) amount += Fan(shaftsFans[i], angle, reach);
    for (int i = 0; i < 4; ++i) amount += Spot(shaftsSpots[i], fromMiddle, light);
    float offRing = (reach - shaftsRing.x) * shaftsRing.y;
    amount += 0.02 * shaftsRing.z * exp(-offRing * offRing * 4.0);

    // The flare takes on the colour that the light has in the picture.
    vec3 seen = clamp(textureLod(shaftsSource, shaftsLight.xy, 0.0).rgb, 0.0, 1.0);
    return vec4(amount * shaftsTint.rgb * mix(vec3(1), seen, 0.5), 0);
}
