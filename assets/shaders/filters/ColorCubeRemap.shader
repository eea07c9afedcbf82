// New colours for the eight corners of the colour cube; all others follow in between.
@include Image.glsl
@include ColorSpaces.glsl
uniform vec4 white;
uniform vec4 black;
uniform vec4 red;
uniform vec4 green;
uniform vec4 blue;
uniform vec4 yellow;
uniform vec4 magenta;
uniform vec4 cyan;
uniform float strength;

vec4 Remapped(vec4 color) {
    vec3 place = clamp(color.rgb, 0.0, 1.0);
    vec3 withoutBlue = mix(mix(black, red, place.r), mix(green, yellow, place.r), place.g).rgb;
    vec3 withBlue = mix(mix(blue, magenta, place.r), mix(cyan, white, place.r), place.g).rgb;
    return vec4(mix(color.rgb, mix(withoutBlue, withBlue, place.b), strength), color.a);
}

@pass 0 Gamma
@fragment
void main() { result = Remapped(Source()); }

@pass 1 Linear
@fragment
void main() { result = ToLinear(Remapped(ToGamma(Source()))); }
