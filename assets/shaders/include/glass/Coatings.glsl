// Two coatings that grow on a wall's glass. `AppearanceEntry` says what the three textures of each hold.
@include Mesh.glsl
@include Water.glsl
uniform sampler2D firstCoatingColours, firstCoatingRelief, firstCoatingGrowth;
uniform sampler2D secondCoatingColours, secondCoatingRelief, secondCoatingGrowth;
uniform float firstCoatingWeight, secondCoatingWeight;

#ifdef FRAGMENT
const float CoatingTile = 24.0;

// Returns the colour, multiplied by its alpha. `head` is the head start that growth has at the place.
vec4 CoatingOn(sampler2D colours, sampler2D relief, sampler2D growth, float weight, vec2 place, float head) {
    float earliness = 0.6 * texture(growth, place).r + 0.4 * head;
    float cover = smoothstep(0.0, 0.45, earliness - 1.0 + 1.25 * weight) * min(8.0 * weight, 0.85);
    return vec4(texture(colours, place).rgb * (0.7 + 0.5 * texture(relief, place).g), 1) * cover;
}

// Returns the lit colour, multiplied by its alpha. Coatings start low down and in patches, and end at the surface.
vec4 Coatings() {
    vec2 place = vec2(worldPosition.x + worldPosition.z, worldPosition.y) / CoatingTile;
    float head = 0.5 * WaterDepthOf(worldPosition) / max(waterSize.y, 1.0) + 0.7 * texture(waterNoise, place * 0.23).b;
    vec4 first = CoatingOn(firstCoatingColours, firstCoatingRelief, firstCoatingGrowth, firstCoatingWeight, place, head);
    vec4 second = CoatingOn(secondCoatingColours, secondCoatingRelief, secondCoatingGrowth, secondCoatingWeight, place + 0.37, head);
    vec4 both = (first + second * (1.0 - first.a)) * smoothstep(0.0, 0.4, WaterDepthOf(worldPosition));

    vec3 normal = normalize(worldNormal);
    vec3 color = both.rgb / max(both.a, 1e-4) * DiffuseInWater(LightAt(worldPosition, normal), normal);
    return vec4(ThroughWater(color, worldPosition), 1) * both.a;
}
#endif
