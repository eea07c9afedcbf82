// The passes of the ground's surface, with or without tessellation. They need `Look.glsl`, before the first stage.
@pass 0 Forward
@keywords CAPTURE_COLOURS CAPTURE_NORMALS
@fragment
#define ON_GROUND
@include Water.glsl

// The ground is mostly seen at a flat angle, at which plain mipmaps would blur its grains away. Far behind the glass they may.
float Sharpening() {
#if defined(CAPTURE_COLOURS) || defined(CAPTURE_NORMALS)
    return -0.9;
#else
    return mix(-0.9, 0.1, smoothstep(12.0, 40.0, WaterPathOf(worldPosition, ToViewer(worldPosition))));
#endif
}

struct Grains {
    vec3 albedo;
    vec2 tilt;   // along u and v
    float height;
};

Grains GrainsHere() {
    float bias = Sharpening();
    vec4 first = texture(firstColours, groundUV.xy, bias);
    vec4 second = texture(secondColours, groundUV.zw, bias);
    float share = FirstShare(vertexColor.a, first.a, second.a);
    vec2 tilt = mix(texture(secondNormals, groundUV.zw, bias).xy, texture(firstNormals, groundUV.xy, bias).xy, share);
    vec4 grains = mix(second, first, share);
    return Grains(grains.rgb, tilt * 2.0 - 1.0, grains.a);
}

// A coating starts in patches and in the gaps between the grains, and closes as its amount grows.
vec3 Coated(vec3 albedo, sampler2D coating, float amount, float shelter) {
    vec4 film = texture(coating, groundUV.xy * coatingScale);
    float cover = smoothstep(0.0, 0.7, 1.5 * amount - (1.0 - shelter) * 0.8) * film.a;
    return mix(albedo, film.rgb * (0.55 + 0.8 * albedo.g), 0.9 * cover);
}

vec3 AlbedoOf(Grains grains) {
    // Broad patches of lighter and darker ground hide that the textures repeat.
    vec4 patches = texture(waterNoise, (worldPosition.xz + worldPosition.y) / 73.0);
    vec3 albedo = grains.albedo * (0.8 + 0.2 * patches.g + 0.2 * patches.a);
    if (coatingScale <= 0.0) return albedo;
    float gaps = 0.4 * (1.0 - grains.height);
    albedo = Coated(albedo, firstCoating, vertexColor.r, gaps + 0.6 * patches.b);
    return Coated(albedo, secondCoating, vertexColor.b, gaps + 0.6 * patches.a);
}

// Between the feet of plants the ground lies in their shade, and what they shed darkens it, most of all between its grains.
vec3 Overgrown(Grains grains, vec3 albedo) {
    float mulm = step(0.9999, topShare) * plantShade * (1.25 - 0.5 * grains.height);
    return albedo * mix(vec3(1), vec3(0.28, 0.27, 0.2), clamp(mulm, 0.0, 1.0));
}

// The skirt lies against the glass: neither caustics nor shadows reach it, and it gets darker towards the bottom.
vec3 ShadeSkirt(vec3 albedo, vec2 tilt, vec3 outwards) {
    vec3 across = vec3(tilt.x, 0, tilt.y);
    vec3 normal = normalize(outwards + across - (outwards + vec3(0, 1, 0)) * dot(across, outwards));
    float left = Exposure() * mix(0.5, 1.0, topShare);
    vec3 lampLight = LampLight(worldPosition);
    return albedo * DiffuseInWater(WaterLight(Scattered(lightColor.rgb) * lampLight * left, LightAround(lampLight) * left), normal);
}

void main() {
    Grains grains = GrainsHere();
    vec3 albedo = AlbedoOf(grains);
    vec3 normal = normalize(normalize(worldNormal) + vec3(grains.tilt.x, 0, grains.tilt.y));
#if defined(CAPTURE_COLOURS)
    result = vec4(albedo, 1);
#elif defined(CAPTURE_NORMALS)
    result = vec4(normal * 0.5 + 0.5, 1);
#else
    albedo = Overgrown(grains, albedo);
    vec3 facet = normalize(cross(dFdx(worldPosition), dFdy(worldPosition)));
    vec3 color = ShadeInWater(Surface(worldPosition, normal, albedo * (1.0 - 0.1 * vertexColor.g), 0.08, 0.0));
    if (topShare < 0.9999) color = ShadeSkirt(albedo, 0.6 * grains.tilt, faceforward(facet, -ToViewer(worldPosition), facet));
    result = vec4(ThroughWater(color, worldPosition), 1);
#endif
}

// The marker of the brush: a ring, and a glow inside that is stronger with a harder brush.
@pass 1 Highlight
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@fragment
void main() {
    float reach = distance(worldPosition.xz, brushPosition.xz) / max(brushSize, 0.01);
    float ring = 1.0 - smoothstep(0.0, 0.015 + 1.5 * fwidth(reach), abs(reach - 1.0));
    float glow = 0.4 * brushHardness * smoothstep(0.0, 1.0, 1.0 - reach);
    // The dark edges keep the ring apart from pale sand.
    float edge = 1.0 - smoothstep(0.02, 0.04 + 2.5 * fwidth(reach), abs(reach - 1.0));
    vec3 colour = mix(mix(vec3(0.2, 0.7, 1.0), vec3(0.0, 0.1, 0.25), edge), vec3(0.55, 0.9, 1.0), ring);
    result = vec4(colour, max(max(0.9 * ring, 0.65 * edge), glow) * step(0.9999, topShare));
}
