// An engraving: wavy lines that swell where the image is dark.
@include Image.glsl
uniform vec4 waves;     // their height and their number; the distance of the lines and the width of the thinnest, as shares of the image
uniform vec4 weights;   // of the channels
uniform vec4 levels;    // the brightness that needs no line, and the one that is all covered

#ifdef FRAGMENT
float Ink(vec3 color) { return 1.0 - smoothstep(levels.y, max(levels.x, levels.y + 1e-4), dot(color, weights.rgb)); }

// How much of the pixel a line covers that should cover this share of the paper.
float Stroke(float share) {
    float across = uv.y + waves.x * sin(uv.x * waves.y * 6.2832);
    float toLine = abs(fract(across / waves.z) - 0.5) * 2.0 * waves.z;
    float width = mix(waves.w, 1.1 * waves.z, share);
    return smoothstep(-mainTextureTexelSize.y, mainTextureTexelSize.y, width - toLine) * smoothstep(0.0, 0.05, share);
}
#endif

@pass 0 Ink
@fragment
void main() { result = vec4(mix(vec3(0.97, 0.95, 0.89), vec3(0.1, 0.1, 0.14), Stroke(Ink(Source().rgb))), Source().a); }

@pass 1 Chalk
@fragment
void main() {
    float light = 1.0 - Ink(Source().rgb);
    result = vec4(mix(vec3(0.1, 0.14, 0.17), vec3(0.93, 0.95, 0.92), Stroke(light * light)), Source().a);   // bright strokes look wider than dark ones
}

@pass 2 Colours
@fragment
void main() { result = vec4(mix(vec3(0.97, 0.95, 0.89), 0.8 * Source().rgb, Stroke(Ink(Source().rgb))), Source().a); }
