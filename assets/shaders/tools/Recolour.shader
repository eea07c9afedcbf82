// Moves each of six key hues towards its target colour, as far as the target's alpha says. Greys and alpha stay.
@property vec4 redTarget 1 0 0 0
@property vec4 greenTarget 0 1 0 0
@property vec4 blueTarget 0 0 1 0
@property vec4 yellowTarget 1 1 0 0
@property vec4 magentaTarget 1 0 1 0
@property vec4 cyanTarget 0 1 1 0
@include Image.glsl

@pass 0 Recolour
@fragment
vec3 Shift(vec3 key, vec4 target, float share) { return (target.rgb - key) * target.a * max(share, 0.0); }

// Every colour is a grey, plus a share of one primary hue, plus a share of one hue beside that.
void main() {
    vec4 source = Source();
    vec3 primaries = source.rgb - max(source.gbr, source.brg);
    vec3 secondaries = min(source.gbr, source.brg) - source.rgb;
    vec3 shift = Shift(vec3(1, 0, 0), redTarget, primaries.r) + Shift(vec3(0, 1, 1), cyanTarget, secondaries.r) +
                 Shift(vec3(0, 1, 0), greenTarget, primaries.g) + Shift(vec3(1, 0, 1), magentaTarget, secondaries.g) +
                 Shift(vec3(0, 0, 1), blueTarget, primaries.b) + Shift(vec3(1, 1, 0), yellowTarget, secondaries.b);
    result = vec4(source.rgb + shift, source.a);
}
