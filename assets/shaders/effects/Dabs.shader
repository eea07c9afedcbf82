// A dab of paint for each point, in the colour of the image below it: input 0. Input 1 is noise.
@include Painting.glsl
@cull off
uniform float pointCount;

VARYING vec2 inDab;   // 1 from its centre is its edge
VARYING vec3 paint;

@pass 0 Dabs
@vertex
layout(location = 0) in vec3 meshPosition;   // x is the number of the vertex

vec3 ImageAt(vec2 place, float level) { return textureLod(input0, place, level).rgb; }

// The direction along which the image changes least, with the strength of the edge as its length.
vec2 AlongEdge(vec2 place) {
    const float Level = 2.0;
    vec2 step = 4.0 / pictureSize.xy;
    float right = Luminance(ImageAt(place + vec2(step.x, 0), Level)) - Luminance(ImageAt(place - vec2(step.x, 0), Level));
    float up = Luminance(ImageAt(place + vec2(0, step.y), Level)) - Luminance(ImageAt(place - vec2(0, step.y), Level));
    return vec2(-up, right);
}

void main() {
    int number = int(meshPosition.x) / 3;
    int corner = int(meshPosition.x) % 3;
    int noiseSide = textureSize(input1, 0).x;
    vec4 random = texelFetch(input1, ivec2(number % noiseSide, number / noiseSide % noiseSide), 0);

    // Even rows, the upper ones over the lower, and each dab somewhere around its place.
    float aspect = pictureSize.x / pictureSize.y;
    float columns = ceil(sqrt(pointCount * aspect));
    float rows = ceil(pointCount / columns);
    vec2 cell = vec2(mod(float(number), columns), floor(float(number) / columns));
    vec2 place = (cell + 0.5 + (random.xy - 0.5) * (1.0 + 10.0 * placing.y)) / vec2(columns, rows);
    place += placing.z * 0.05 * sin(placing.w * 0.05 + 6.2832 * random.zw);

    float radius = dab.x * 0.01 * (1.0 + dab.y * (2.0 * random.z - 1.0));
    vec2 along = AlongEdge(place);
    float edge = smoothstep(0.01, 0.1, length(along));
    vec2 axis = normalize(mix(vec2(1, 0.35), along * 100.0, edge) + 1e-5);
    // Fine dabs where there is something to see, and broad ones elsewhere.
    radius *= mix(1.5, 0.6, edge);
    float stretch = 1.0 + 2.0 * placing.x;

    float angle = 2.0944 * float(corner);
    inDab = 2.0 * vec2(cos(angle), sin(angle));
    vec2 offset = axis * inDab.x * stretch + vec2(-axis.y, axis.x) * inDab.y / sqrt(stretch);
    vec2 position = place + radius * offset * vec2(1.0 / aspect, 1);

    vec3 color = ImageAt(place, max(log2(radius * pictureSize.y), 0.0));
    paint = color * (1.0 + dab.w * (random.w - 0.5)) + 0.08 * dab.w * (random.xyz - 0.5);
    // Broad dabs lie below fine ones.
    gl_Position = vec4(2.0 * position - 1.0, mix(0.9, -0.9, 0.7 * edge + 0.3 * random.w), 1);
}
@fragment
void main() {
    // The ends of the brush's hairs are uneven.
    float hairs = 0.12 * sin(inDab.y * 17.0) + 0.08 * sin(inDab.y * 41.0);
    if (length(inDab) > 1.0 + hairs * abs(inDab.x)) discard;
    // Alpha holds how thick the paint is.
    result = vec4(max(paint, 0.0), 0.6 + 0.25 * sin(inDab.y * 9.0) - 0.2 * inDab.x);
}
