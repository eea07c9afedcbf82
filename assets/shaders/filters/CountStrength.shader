// A window of small panes, each of which bends the light in its own way.
@include Image.glsl
@include Random.glsl
uniform vec4 params;   // how many panes there are upwards, and the strength

#ifdef FRAGMENT
// The image behind the panes. Sets how far away the nearest joint is, as a share of a pane.
vec4 ThroughPanes(out float toJoint) {
    vec2 aspect = vec2(mainTextureTexelSize.z * mainTextureTexelSize.y, 1);
    vec2 place = uv * aspect * params.x;
    vec2 nearest = vec2(0);
    float first = 8.0;
    float second = 8.0;
    for (int i = 0; i < 9; ++i) {
        vec2 cell = floor(place) + vec2(i % 3, i / 3) - 1.0;
        vec2 middle = cell + 0.2 + 0.6 * vec2(Random(cell), Random(cell.yx + 71.0));
        float away = distance(place, middle);
        second = min(second, max(first, away));
        nearest = away < first ? middle : nearest;
        first = min(first, away);
    }
    toJoint = second - first;
    vec2 fromMiddle = place - nearest;
    vec2 bent = fromMiddle * 0.45 + 0.25 * (vec2(Random(nearest), Random(nearest.yx)) - 0.5);
    vec4 color = texture(mainTexture, uv - params.y * bent / (aspect * params.x));
    color.rgb *= 1.0 + params.y * 0.25 * (fromMiddle.y - fromMiddle.x);   // lit from the upper left
    return color;
}
#endif

@pass 0 Panes
@fragment
void main() {
    float toJoint;
    result = ThroughPanes(toJoint);
}

@pass 1 Leaded
@fragment
void main() {
    const vec3 Lead = vec3(0.07, 0.07, 0.08);
    float toJoint;
    result = ThroughPanes(toJoint);
    float soft = params.x * mainTextureTexelSize.y;
    result.rgb = mix(result.rgb, Lead, params.y * (1.0 - smoothstep(0.08 - soft, 0.08 + soft, toJoint)));
}
