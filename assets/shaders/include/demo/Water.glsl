// What the seabed demo's shaders share: the water's colour, and the current.
@include Mesh.glsl
@include Lit.glsl
uniform sampler2D patterns;   // see Textures.shader

// The colour of open water in a direction: dark ahead, bright towards the sun, with shafts of light that fan out from it.
vec3 WaterColor(vec3 direction) {
    vec3 color = fogColor.rgb * mix(vec3(0.25, 0.52, 0.66), vec3(1.0, 1.5, 1.35), smoothstep(-0.12, 0.45, direction.y));
    float towardsSun = smoothstep(0.12, 0.85, dot(direction, lightDirection.xyz));
    vec3 side = normalize(cross(lightDirection.xyz, vec3(0, 0, 1)));
    float angle = atan(dot(direction, side), dot(direction, cross(side, lightDirection.xyz)));
    float shafts = textureLod(patterns, vec2(angle * 4.0 / 3.14159, sceneTime * 0.01), 0.0).a;
    return color + vec3(0.42, 0.56, 0.42) * towardsSun * (0.3 * towardsSun + 0.62 * smoothstep(0.35, 0.85, shafts));
}

#ifdef VERTEX
// The current moves a vertex by up to its first texture coordinate, which only the grass has.
void PlaceSwayingVertex() {
    float phase = sceneTime + meshPosition.x * 0.5 + meshPosition.z * 0.3 - meshPosition.y * 0.7;
    PlaceVertex(meshPosition + vec3(sin(phase), 0, 0.5 * cos(phase * 0.8)) * meshUV0.x, meshNormal);
}
#endif

#ifdef FRAGMENT
// Darkens the picture's corners, and dithers so that the gradients show no bands.
vec4 Finish(vec3 color) {
    vec2 fromCenter = ScreenUV() - 0.5;
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    return vec4(color * (1.0 - 0.6 * dot(fromCenter, fromCenter)) + dither / 255.0, 1);
}
#endif
