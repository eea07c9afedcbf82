// Smooths the stairs of edges in a finished image: finds how far the stair that a pixel lies on reaches to both sides, and shifts the pixel
// across the edge by the share that a straight line would cover of it.
@include Image.glsl

@pass 0 SmoothEdges
@fragment
ivec2 Cell() { return ivec2(uv * mainTextureTexelSize.zw); }

// A single texel, which costs the processor a quarter of a filtered look.
vec3 Texel(ivec2 offset) { return texelFetch(mainTexture, clamp(Cell() + offset, ivec2(0), ivec2(mainTextureTexelSize.zw) - 1), 0).rgb; }

float Brightness(int x, int y) { return sqrt(clamp(Luminance(Texel(ivec2(x, y))), 0.0, 1.0)); }

const int MostSteps = 6;

// How many pixels the edge goes on in a direction, and by how much the brightness on it differs at its end from that of the edge.
vec2 FollowEdge(ivec2 across, ivec2 direction, float middle, float least) {
    int way = 0;
    float difference = 0.0;
    for (int i = 0; i < MostSteps && abs(difference) < least; ++i) {
        way += 1 + i / 2;
        ivec2 place = direction * way;
        difference = 0.5 * (Brightness(place.x, place.y) + Brightness(place.x + across.x, place.y + across.y)) - middle;
    }
    return vec2(way, difference);
}

void main() {
    result = vec4(Texel(ivec2(0)), 1);
    float centre = sqrt(clamp(Luminance(result.rgb), 0.0, 1.0));
    vec4 sides = vec4(Brightness(-1, 0), Brightness(1, 0), Brightness(0, -1), Brightness(0, 1));
    float most = max(centre, max(max(sides.x, sides.y), max(sides.z, sides.w)));
    float contrast = most - min(centre, min(min(sides.x, sides.y), min(sides.z, sides.w)));
    if (contrast < max(0.03, 0.1 * most)) return;

    vec4 corners = vec4(Brightness(-1, -1), Brightness(1, -1), Brightness(-1, 1), Brightness(1, 1));
    float acrossRows = abs(corners.x + corners.z - 2.0 * sides.x) + 2.0 * abs(sides.z + sides.w - 2.0 * centre) + abs(corners.y + corners.w - 2.0 * sides.y);
    float acrossColumns = abs(corners.x + corners.y - 2.0 * sides.z) + 2.0 * abs(sides.x + sides.y - 2.0 * centre) + abs(corners.z + corners.w - 2.0 * sides.w);
    bool isFlat = acrossRows >= acrossColumns;
    ivec2 along = isFlat ? ivec2(1, 0) : ivec2(0, 1);
    vec2 before = isFlat ? sides.zw : sides.xy;
    vec2 steps = abs(before - centre);
    int side = steps.x > steps.y ? -1 : 1;
    float beyond = steps.x > steps.y ? before.x : before.y;
    ivec2 across = side * along.yx;

    // On the line between both rows.
    float middle = 0.5 * (centre + beyond);
    float least = 0.25 * max(steps.x, steps.y);
    vec2 back = FollowEdge(across, -along, middle, least);
    vec2 ahead = FollowEdge(across, along, middle, least);
    vec2 nearer = back.x < ahead.x ? back : ahead;
    // Only on the side of the line on which the pixel's own colour ends.
    bool isCovered = (nearer.y < 0.0) != (centre < middle);
    float shift = isCovered ? 0.5 - nearer.x / (back.x + ahead.x) : 0.0;

    // Single bright or dark pixels, as of blades that are thinner than one, spread a little.
    float mean = (2.0 * dot(sides, vec4(1)) + dot(corners, vec4(1))) / 12.0;
    float loneliness = smoothstep(0.0, 1.0, clamp(abs(mean - centre) / contrast, 0.0, 1.0));
    result.rgb = textureLod(mainTexture, uv + max(shift, 0.6 * loneliness * loneliness) * vec2(across) * mainTextureTexelSize.xy, 0.0).rgb;
}
