// A marking's shape, with the three effects that its layer's parameters switch on: OUTLINE, BLUR and RAGGED.
@include baking/Masks.glsl
uniform vec4 maskMin;
uniform vec4 maskMax;
uniform float outlineWidth;
uniform vec4 outlineColour;
uniform float blurRadius;
uniform float raggedness;

#ifdef FRAGMENT
const int DiscTaps = 16;

// Points spread evenly over the unit disc.
vec2 DiscTap(int index) {
    float angle = 2.39996323 * float(index);
    return vec2(cos(angle), sin(angle)) * sqrt((float(index) + 0.5) / float(DiscTaps));
}

// How far apart the mask is read to average it over about `softness` texels: one length to the right, one upwards.
vec2 ReadingSteps(float softness) {
    vec2 width = max(vec2(length(dFdx(DecalUV())), length(dFdy(DecalUV()))), softness * mainTextureTexelSize.xy);
    return vec2(Limited(vec2(width.x, 0), mainTexture).x, Limited(vec2(0, width.y), mainTexture).y);
}

// The mask at a distance in its own texels, without leaving its rectangle.
float MaskNear(vec2 uv, vec2 texels, vec2 steps) {
    vec2 at = clamp(uv + texels * mainTextureTexelSize.xy, maskMin.xy, maskMax.xy);
    return dot(textureGrad(mainTexture, at, vec2(steps.x, 0), vec2(0, steps.y)), maskChannel);
}

vec2 CornerNoise(vec2 corner) {
    uvec2 bits = uvec2(ivec2(corner) + 4096) * uvec2(1597334673u, 3812015801u);
    bits = (bits.x ^ bits.y) * uvec2(1597334673u, 3812015801u);
    return vec2(bits >> 8) / 8388608.0 - 1.0;
}

// Two smooth noises from -1 to 1.
vec2 Noise(vec2 point) {
    vec2 corner = floor(point);
    vec2 share = smoothstep(0.0, 1.0, point - corner);
    return mix(mix(CornerNoise(corner), CornerNoise(corner + vec2(1, 0)), share.x),
               mix(CornerNoise(corner + vec2(0, 1)), CornerNoise(corner + 1.0), share.x), share.y);
}

vec2 MarkingUV() {
    vec2 uv = DecalUV();
#ifdef RAGGED
    // The noise lies in the part's texture, so that no two markings fray alike. It fades towards the mesh's edges, which would cut it.
    vec2 size = max(maskMax.xy - maskMin.xy, 1e-6);
    vec2 inMask = (uv - maskMin.xy) / size;
    vec2 room = smoothstep(0.0, 0.2, min(inMask, 1.0 - inMask));
    vec2 noise = Noise(place * 19.0) + 0.5 * Noise(place * 53.0);
    uv = clamp(uv + noise * room * size * 0.12 * raggedness, maskMin.xy, maskMax.xy);
#endif
    return uv;
}

float Coverage(vec2 uv) {
#ifdef BLUR
    float sum = 0.0;
    vec2 steps = ReadingSteps(blurRadius * 0.5);
    for (int i = 0; i < DiscTaps; ++i) sum += MaskNear(uv, DiscTap(i) * blurRadius, steps);
    // Drawn inwards: the mesh ends where the sharp mask does.
    return smoothstep(0.35, 1.0, sum / float(DiscTaps));
#else
    return DecalAt(uv);
#endif
}

// Returns the marking filled with a premultiplied colour. Its outline lies inside its edge.
vec4 Marking(vec4 fill) {
    vec2 uv = MarkingUV();
#ifdef OUTLINE
    float inside = 1.0;
    vec2 steps = ReadingSteps(0.0);
    for (int i = 0; i < DiscTaps; ++i) inside = min(inside, MaskNear(uv, normalize(DiscTap(i)) * outlineWidth, steps));
    fill = mix(fill, vec4(outlineColour.rgb, 1), (1.0 - inside) * outlineColour.a);
#endif
    return fill * Coverage(uv);
}
#endif
