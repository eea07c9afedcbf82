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

vec4 Adjusted(vec4 color, vec3 hsv, vec3 shift) {
    return vec4(FromHsv(vec3(hsv.x + shift.x, min(hsv.y * shift.y, 1.0), hsv.z * shift.z)), color.a);
}

@pass 0 Whole
@fragment
void main() { result = Adjusted(Source(), ToHsv(Source().rgb), master.xyz); }

@pass 1 Hues
@fragment
void main() {
    vec4 color = Source();
    vec3 hsv = ToHsv(color.rgb);
    vec4 shifts[] = vec4[](reds, yellows, greens, cyans, blues, magentas, reds);
    float place = clamp(hsv.x * 6.0, 0.0, 5.999);
    vec3 shift = mix(shifts[int(place)], shifts[int(place) + 1], fract(place)).xyz;
    result = Adjusted(color, hsv, vec3(master.x + shift.x, master.yz * shift.yz));
}
