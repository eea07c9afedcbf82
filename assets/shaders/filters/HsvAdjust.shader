// Turns the hue and scales saturation and brightness: of the whole image, and of each of six hues.
@include Image.glsl
@include ColorSpaces.glsl
uniform vec4 master;   // a part of the circle to turn by, and two factors
uniform vec4 reds;
uniform vec4 yellows;
uniform vec4 greens;
uniform vec4 cyans;
uniform vec4 blues;
uniform vec4 magentas;

vec3 Adjusted(vec3 hsv, vec3 shift) { return FromHsv(vec3(hsv.x + shift.x, min(hsv.y * shift.y, 1.0), hsv.z * shift.z)); }

@pass 0 Whole
@fragment
void main() {
    result = Source();
    result.rgb = Adjusted(ToHsv(result.rgb), master.xyz);
}

// A colour belongs to the two hues that it lies between. The greyer it is, the less it belongs to any.
@pass 1 Hues
@fragment
void main() {
    const float GreySaturation = 0.1;
    result = Source();
    vec3 hsv = ToHsv(result.rgb);
    vec3 color = result.rgb / max(hsv.z * max(hsv.y, GreySaturation), 1e-6);
    vec3 primaries = max(color - max(color.gbr, color.brg), 0.0);
    vec3 between = max(min(color, color.gbr) - color.brg, 0.0);   // yellow, cyan and magenta
    vec3 shift = mat3(reds.xyz, greens.xyz, blues.xyz) * primaries + mat3(yellows.xyz, cyans.xyz, magentas.xyz) * between;
    shift.yz += 1.0 - min(hsv.y / GreySaturation, 1.0);
    result.rgb = Adjusted(hsv, vec3(master.x + shift.x, master.yz * shift.yz));
}
