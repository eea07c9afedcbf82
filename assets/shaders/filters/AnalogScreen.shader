// The glass of an old television.
@include Image.glsl
@include Random.glsl
uniform vec4 screen;   // the noise, how much the glass is curved, the number of lines, the flicker
uniform vec4 params;   // the phase; how dark it is between the lines and in the corners; the saturation

#ifdef FRAGMENT
// Sees the image at a place, which curved glass may push beyond its edges.
vec4 Shown(vec2 place) {
    vec3 color = texture(mainTexture, place).rgb;
    color = mix(vec3(Luminance(color)), color, params.w);
    // An image with few pixels can't show more lines than one in three of them.
    float lines = min(screen.z, mainTextureTexelSize.w / 3.0);
    color *= 1.0 - params.y * 0.5 * cos(place.y * lines * 6.2832);
    color += 0.25 * screen.x * (Random(floor(place * mainTextureTexelSize.zw) + 517.0 * fract(params.x * 7.0)) - 0.5);
    // A brighter band runs upwards.
    color *= 1.0 + 0.08 * smoothstep(0.8, 1.0, cos((place.y - params.x) * 6.2832));
    color *= 1.0 - screen.w * Random(vec2(params.x * 100.0, 1));
    vec2 fromCentre = 2.0 * place - 1.0;
    color *= 1.0 - params.z * smoothstep(0.4, 2.0, dot(fromCentre, fromCentre));
    vec2 beyond = step(vec2(1), abs(fromCentre));
    return vec4(max(color, 0.0) * (1.0 - max(beyond.x, beyond.y)), Source().a);
}

vec2 Curved() {
    vec2 fromCentre = 2.0 * uv - 1.0;
    return 0.5 + 0.5 * fromCentre * (1.0 + 0.03 * screen.y * fromCentre.yx * fromCentre.yx);
}

vec4 Green(vec4 color) { return vec4(vec3(0.25, 1.1, 0.4) * pow(Luminance(color.rgb), 0.7), color.a); }
#endif

@pass 0 Colour
@fragment
void main() { result = Shown(uv); }

@pass 1 Green
@fragment
void main() { result = Green(Shown(uv)); }

@pass 2 CurvedColour
@fragment
void main() { result = Shown(Curved()); }

@pass 3 CurvedGreen
@fragment
void main() { result = Green(Shown(Curved())); }
