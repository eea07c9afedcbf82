// The grain of a film, and its scratches.
@include Image.glsl
@include Random.glsl
uniform vec4 params;   // the phase, the strength of the grain, and how many scratches there are

#ifdef FRAGMENT
// From -1 to 1, and mostly near 0.
float Grain(float seed) {
    vec2 place = floor(uv * mainTextureTexelSize.zw) + 977.0 * fract(params.x * 13.0) + seed;
    return Random(place) - Random(place.yx + 401.0);
}

vec4 Grey() { return vec4(Source().rgb + params.y * Grain(0.0), Source().a); }

vec4 Coloured() { return vec4(Source().rgb + params.y * vec3(Grain(0.0), Grain(31.0), Grain(57.0)), Source().a); }

// Thin bright lines from top to bottom, at new places every now and then.
vec4 Scratched(vec4 color) {
    const float Columns = 60.0;
    float when = floor(params.x * 40.0);
    float column = floor(uv.x * Columns);
    float isScratched = step(1.0 - 0.2 * params.z, Random(vec2(column, when)));
    float across = abs(fract(uv.x * Columns) - 0.5 - 0.1 * sin(uv.y * 9.0 + column));
    return color + vec4(vec3(0.35 * isScratched * (1.0 - smoothstep(0.02, 0.12, across))), 0);
}
#endif

@pass 0 Grey
@fragment
void main() { result = Grey(); }

@pass 1 Coloured
@fragment
void main() { result = Coloured(); }

@pass 2 GreyScratched
@fragment
void main() { result = Scratched(Grey()); }

@pass 3 ColouredScratched
@fragment
void main() { result = Scratched(Coloured()); }
