// Sharpens the difference to the four neighbours.
@include Image.glsl
uniform vec4 params;   // the strength, and a limit against bright and dark borders along edges

#ifdef FRAGMENT
vec3 Detail(vec3 color, vec3 around[4]) { return (color - (around[0] + around[1] + around[2] + around[3]) * 0.25) * params.x * 4.0; }

vec3[4] Around() { return vec3[4](Source(vec2(-1, 0)).rgb, Source(vec2(1, 0)).rgb, Source(vec2(0, -1)).rgb, Source(vec2(0, 1)).rgb); }
#endif

// No channel changes by more than the limit.
@pass 0 LimitedChange
@fragment
void main() {
    result = Source();
    result.rgb += clamp(Detail(result.rgb, Around()), -params.y, params.y);
}

// No channel leaves the range of its neighbours by more than the limit.
@pass 1 LimitedRange
@fragment
void main() {
    result = Source();
    vec3 around[4] = Around();
    vec3 low = min(result.rgb, min(min(around[0], around[1]), min(around[2], around[3]))) - params.y;
    vec3 high = max(result.rgb, max(max(around[0], around[1]), max(around[2], around[3]))) + params.y;
    result.rgb = clamp(result.rgb + Detail(result.rgb, around), low, high);
}
