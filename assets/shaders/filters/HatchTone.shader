// A pen drawing: lines where it is dim, crossed by others where it is dark.
@include Image.glsl
uniform vec4 direction;   // across the lines; the brightness below which they are crossed; how wide they get, as a share of their distance
uniform vec4 params;      // the density of the lines, the brightness below which there are any, the strength
uniform vec4 lightLines;
uniform vec4 lightPaper;
uniform vec4 shadowLines;
uniform vec4 brightPaper;
uniform float outlineWidth;   // as a share of the image
uniform vec4 outlineColour;

#ifdef FRAGMENT
// How much of the pixel lies on a line. Lines get wider as the need for them grows from 0 to 1.
float Line(vec2 across, float need) {
    float height = mainTextureTexelSize.w;
    float count = min(params.x / 16.0, height / 6.0);   // an image with few pixels can't show more
    float toLine = abs(fract(dot(uv * vec2(mainTextureTexelSize.z / height, 1), across) * count) - 0.5) * 2.0;
    float soft = 1.5 * count / height;
    float width = direction.w * 2.4 * clamp(need, 0.0, 1.0);
    return smoothstep(-soft, soft, width - toLine) * smoothstep(0.0, 0.1, need);
}

// Without the grain that would break the lines up.
float Tone(vec2 offset) {
    vec2 reach = 1.5 * mainTextureTexelSize.xy;
    float sum = 0.0;
    for (int i = 0; i < 4; ++i) sum += Luminance(texture(mainTexture, uv + offset + reach * (vec2(i & 1, i >> 1) * 2.0 - 1.0)).rgb);
    return sum / 4.0;
}

vec4 Drawn() {
    float tone = Tone(vec2(0));
    vec2 across = direction.xy;
    vec3 drawing = mix(lightPaper.rgb, brightPaper.rgb, smoothstep(-0.2, 0.1, tone - params.y));
    drawing = mix(drawing, lightLines.rgb, Line(across, 1.0 - tone / max(params.y, 1e-3)));
    drawing = mix(drawing, shadowLines.rgb, Line(vec2(-across.y, across.x), 1.0 - tone / max(direction.z, 1e-3)));
    return vec4(mix(Source().rgb, drawing, params.z), Source().a);
}
#endif

@pass 0 Lines
@fragment
void main() { result = Drawn(); }

@pass 1 Outlined
@fragment
void main() {
    result = Drawn();
    float right = Tone(vec2(outlineWidth, 0)) - Tone(vec2(-outlineWidth, 0));
    float up = Tone(vec2(0, outlineWidth)) - Tone(vec2(0, -outlineWidth));
    result.rgb = mix(result.rgb, outlineColour.rgb, params.z * outlineColour.a * smoothstep(0.06, 0.2, length(vec2(right, up))));
}
