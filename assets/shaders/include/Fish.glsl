// What a fish's skin and fins share. `src/rendering/baking/README.md` says what the three textures hold.
// The shader declares those, `stampTexture`, `weakness` and `highlightColour` as its properties.
@include Mesh.glsl
@include Water.glsl

VARYING vec2 stampUV;   // in the side view; zero on what takes no stamps

#ifdef FRAGMENT
// The colour with the player's stamps on it, faded if the fish is weak. Alpha is the opacity.
vec4 FishColour() {
    vec4 colour = texture(mainTexture, uv);
#ifdef STAMPED
    vec4 stamp = texture(stampTexture, stampUV) * float(stampUV != vec2(0));
    colour.rgb = colour.rgb * (1.0 - stamp.a) + stamp.rgb;
#endif
#ifdef WEAK
    colour.rgb = mix(colour.rgb, vec3(0.3 + 0.5 * dot(colour.rgb, vec3(0.3, 0.59, 0.11))), 0.75 * weakness);
#endif
    return colour;
}

// Tilts the mesh's normal by the relief. The texture's axes come from the pixels, so they hold on both flanks and both faces of a fin.
vec3 ReliefNormal(vec3 normal) {
    vec3 acrossY = cross(dFdy(worldPosition), normal);
    vec3 acrossX = cross(normal, dFdx(worldPosition));
    float side = sign(dot(dFdx(worldPosition), acrossY));
    vec3 alongU = acrossY * dFdx(uv.x) + acrossX * dFdy(uv.x);
    vec3 alongV = acrossY * dFdx(uv.y) + acrossX * dFdy(uv.y);
    vec2 tilt = (texture(normalTexture, uv).xy * 2.0 - 1.0) * side;
    return normalize(normal + tilt.x * alongU / max(length(alongU), 1e-18) + tilt.y * alongV / max(length(alongV), 1e-18));
}

// The colours of a thin film, from cyan face on over violet to gold at a glancing angle.
vec3 FilmColour(float phase) { return 0.5 + 0.5 * cos(6.2832 * (phase + vec3(0.52, 0.16, 0.0))); }

// What silver mirrors under water: the bright surface above, dim water around, and the ground below.
vec3 Surroundings(WaterLight light, vec3 direction) {
    float window = smoothstep(0.25, 0.95, dot(direction, lightDirection.xyz));
    float above = smoothstep(-0.5, 0.7, direction.y);
    float ground = smoothstep(0.45, 0.95, -direction.y);
    return light.ambient * mix(vec3(1.3, 1.2, 1.15), vec3(1.4, 1.5, 1.65), above) +
           light.direct * (0.25 + 0.3 * above + 0.9 * window + 0.5 * ground);
}

// The lit colour of wet skin, before the water. `velvet` dulls it; `translucency` lets light through from behind.
vec3 ShadeFish(vec3 albedo, float velvet, float translucency) {
    vec3 sheen = texture(sheenTexture, uv).rgb;
    vec3 smoothNormal = SurfaceNormal();
    vec3 normal = ReliefNormal(smoothNormal);
    vec3 toViewer = ToViewer(worldPosition);
    WaterLight light = LightAt(worldPosition, smoothNormal);
#if defined(FIXED_POSE) || defined(THUMBNAIL)
    light.ambient += light.direct * vec3(0.42, 0.3, 0.28) * max(dot(normal, toViewer), 0.0);
#endif
    float facing = clamp(dot(normal, toViewer), 0.0, 1.0);
    vec3 mirrored = Surroundings(light, reflect(-toViewer, normal));

    vec3 shining = translucency * light.direct * (0.25 + 0.6 * max(-dot(normal, lightDirection.xyz), 0.0));
    // Flesh carries some of the light on the back down to the belly.
    float belly = smoothstep(-0.3, 0.7, -dot(smoothNormal, lightDirection.xyz));
    vec3 glow = light.direct * vec3(0.38, 0.3, 0.26) * belly;
    vec3 colour = albedo * mix(DiffuseInWater(light, normal) + shining + glow, mirrored, 0.8 * sheen.g);
    vec3 film = FilmColour(0.9 * (1.0 - facing) + 0.22 * normal.y);
    colour = mix(colour, (0.35 * albedo + 0.75 * film * (0.35 + albedo)) * (mirrored + 0.4 * light.ambient), 0.6 * sheen.b);

    // The scales glint one by one, and their wet film mirrors the surface.
    vec3 lamp = light.direct / max(lightColor.rgb, 0.01);
    vec3 glint = Highlight(normal, toViewer, mix(0.45, 1.0, sheen.r)) * (0.12 + 1.0 * sheen.r) * mix(vec3(1), 0.3 + albedo, sheen.g);
    vec3 surface = 0.3 * light.direct * (0.35 + albedo) * smoothstep(0.86, 1.0, reflect(-toViewer, normal).y);
    float grazing = pow(1.0 - clamp(abs(dot(smoothNormal, toViewer)), 0.0, 1.0), 3.0);
    // Lamps shine from above, so a flank gets its catchlight from the bright water over the viewer.
    vec3 overViewer = normalize(toViewer + vec3(0, 0.3, 0));
    // A turning flank flashes scale by scale, the glossiest first.
    float flash = smoothstep(0.84, 1.02, dot(normal, overViewer) + 0.3 * sheen.r - 0.18);
    surface += flash * flash * sheen.r * (light.ambient + 0.3 * light.direct) * mix(vec3(0.6), 0.3 + 0.8 * albedo, sheen.g);
    vec3 shine = (glint * lamp + surface) * (1.0 - 0.85 * velvet);
    // An eye, which alone is glossy and takes no stamps, has a single small light instead. Its lens throws what falls in from above
    // on the lower part of the iris.
    float isEye = step(0.98, sheen.r) * float(stampUV == vec2(0));
    float spark = smoothstep(0.9945, 0.998, dot(smoothNormal, overViewer));
    colour = colour * (1.0 - 0.6 * isEye * smoothNormal.y) + mix(shine, spark * (0.6 * light.ambient + 0.9 * light.direct), isEye);
    // Blue light would leave warm colours muddy: by night a fish keeps some of them, and gets a silver outline.
    colour += Moonlight() * light.ambient * (albedo * vec3(1.1, 0.45, 0.2) + 0.06 + 1.3 * grazing * smoothstep(-0.6, 0.6, smoothNormal.y));
    return colour + grazing * mix(0.2 * mirrored, 0.7 * albedo * light.ambient, velvet);
}

// A glow along the outline, which leaves the colours of the flanks as they are. Alpha is its strength.
vec4 HighlightGlow() {
    float outline = 1.0 - abs(dot(SurfaceNormal(), ToViewer(worldPosition)));
    float strength = highlightColour.a * (2.0 - highlightColour.a);   // a weak highlight is still seen
    return vec4(highlightColour.rgb, strength * (0.05 + 0.95 * pow(outline, 3.0)));
}
#endif
