// The sections of the composite that look at a pixel's neighbours.
uniform vec4 sharpening;       // the amount; the limits of depth, of change and of contrast
uniform vec4 edgeSmoothing;    // strength, the least step in depth, the falloff with depth, the reach in pixels
uniform vec4 ditherAndRange;   // the dither's strength and first depth; the middle and the reach of the depths that are sharpened

// Of single texels, which cost a software renderer a quarter of a filtered look.
vec4 LuminancesAround() {
    ivec2 last = ivec2(mainTextureTexelSize.zw) - 1;
    ivec2 cell = ivec2(uv * mainTextureTexelSize.zw);
    ivec2 before = max(cell - 1, ivec2(0));
    ivec2 after = min(cell + 1, last);
    return vec4(Luminance(texelFetch(mainTexture, ivec2(before.x, cell.y), 0).rgb), Luminance(texelFetch(mainTexture, ivec2(after.x, cell.y), 0).rgb),
                Luminance(texelFetch(mainTexture, ivec2(cell.x, before.y), 0).rgb), Luminance(texelFetch(mainTexture, ivec2(cell.x, after.y), 0).rgb));
}

// Blurs along a silhouette, never across it.
vec3 Smoothed(vec3 colour, vec4 around, float depth, float depthStep) {
    float amount = clamp(edgeSmoothing.x * 0.1 - depth * edgeSmoothing.z, 0.0, 1.0);
    vec2 along = vec2(around.z - around.w, around.y - around.x);
    if (amount <= 0.0 || depthStep <= edgeSmoothing.y || dot(along, along) < 1e-4) return colour;
    along = normalize(along) * edgeSmoothing.w * 0.3;
    return mix(colour, (Source(along).rgb + Source(-along).rgb) * 0.5, amount);
}

// Raises faint detail. Edges that are strong already are spared, since they would get halos.
vec3 Sharpened(vec3 colour, vec4 around, float depth, float depthStep) {
    if (abs(depth - ditherAndRange.z) > ditherAndRange.w) return colour;
    float luminance = Luminance(colour);
    vec2 high = max(around.xy, around.zw);
    vec2 low = min(around.xy, around.zw);
    float contrast = max(luminance, max(high.x, high.y)) - min(luminance, min(low.x, low.y));
    float amount = sharpening.x * min(sharpening.w / max(contrast, 1e-5), 1.0) * min(sharpening.y / max(depthStep, 1e-7), 1.0);
    return colour * (1.0 + clamp((luminance - dot(around, vec4(0.25))) * amount, -sharpening.z, sharpening.z));
}

vec3 Dithered(vec3 colour, float depth) {
    float noise = fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403)));
    return colour + (noise - 0.5) * 0.25 * ditherAndRange.x * step(ditherAndRange.y, depth);
}
