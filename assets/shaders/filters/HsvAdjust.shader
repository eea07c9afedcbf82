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

@pass 1 Hues
@fragment
void main() {
    result = Source();
    vec3 hsv = ToHsv(result.rgb);
    vec3 shift = vec3(0);
    vec4 shifts[] = vec4[](reds, yellows, greens, cyans, blues, magentas);
    for (int i = 0; i < 6; ++i) {
        float distance = abs(fract(hsv.x - float(i) / 6.0 + 0.5) - 0.5);
        shift += shifts[i].xyz * max(1.0 - 6.0 * distance, 0.0);
    }
    result.rgb = Adjusted(hsv, vec3(master.x + shift.x, master.yz * shift.yz));
}
