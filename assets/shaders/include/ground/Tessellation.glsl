// The stages that divide the ground's triangles and raise its grains, by half the relief up and down.
@property float tessellationScale 0.0025   // the length of a divided edge, as a share of its distance from the eye
@property vec4 tileFrequencies 1 1 0 0     // repeats per unit, of the first material and of the second
@include ground/Relief.glsl

struct Corner {
    vec3 position;
    vec3 normal;
    vec4 color;
    vec4 uv;
    float topShare;
    float plantShade;
};

@vertex
out Corner meshCorner;
void main() {
    PlaceGroundVertex();
    meshCorner = Corner(worldPosition, worldNormal, vertexColor, groundUV, topShare, plantShade);
}

@control
layout(vertices = 3) out;
in Corner meshCorner[];
out Corner corner[];

const float MaxLevel = 4.0;
const float MinEdgePixels = 6.0;
const float MinRelief = 0.38;   // finer grains don't show in the outline

// Depends on the edge alone, so that the two triangles beside it agree.
float LevelOf(Corner a, Corner b) {
#if defined(CAPTURE_COLOURS) || defined(CAPTURE_NORMALS)
    return 1.0;
#else
    float relief = mix(secondRelief, firstRelief, smoothstep(0.3, 0.7, 0.5 * (a.color.a + b.color.a)));
    if (min(a.topShare, b.topShare) < 0.5 || relief < MinRelief) return 1.0;
    float away = IsOrthographic() ? 1.0 : distance(eye.xyz, 0.5 * (a.position + b.position));
    float pixel = 2.0 / (abs(projection[1][1]) * max(viewportRect.w, 1.0));
    return clamp(distance(a.position, b.position) / (away * max(tessellationScale, MinEdgePixels * pixel)), 1.0, MaxLevel);
#endif
}

void main() {
    corner[gl_InvocationID] = meshCorner[gl_InvocationID];
    if (gl_InvocationID != 0) return;
    vec3 levels = vec3(LevelOf(meshCorner[1], meshCorner[2]), LevelOf(meshCorner[2], meshCorner[0]), LevelOf(meshCorner[0], meshCorner[1]));
    gl_TessLevelOuter[0] = levels.x;
    gl_TessLevelOuter[1] = levels.y;
    gl_TessLevelOuter[2] = levels.z;
    gl_TessLevelInner[0] = min(levels.x, min(levels.y, levels.z));
}

@evaluate
layout(triangles, ccw) in;
in Corner corner[];

#define BETWEEN(field) (corner[0].field * gl_TessCoord.x + corner[1].field * gl_TessCoord.y + corner[2].field * gl_TessCoord.z)

float RiseAt(vec4 uv, float blend) {
    float first = textureLod(firstColours, uv.xy, 2.5).a;
    float second = textureLod(secondColours, uv.zw, 2.5).a;
    return mix((second - 0.5) * secondRelief, (first - 0.5) * firstRelief, FirstShare(blend, first, second));
}

void main() {
    worldPosition = BETWEEN(position);
    worldNormal = BETWEEN(normal);
    vertexColor = BETWEEN(color);
    groundUV = BETWEEN(uv);
    topShare = BETWEEN(topShare);
    plantShade = BETWEEN(plantShade);
    float rise = topShare > 0.999 ? RiseAt(groundUV, vertexColor.a) : 0.0;
    worldPosition.y += rise;

    // The skirt's textures stay where they are while its upper edge moves.
    vec2 outwards = vec2(0);
    for (int i = 0; i < 3; ++i) outwards = corner[i].topShare < 0.5 ? corner[i].normal.xz : outwards;
    groundUV -= rise * outwards.xyxy * tileFrequencies.xxyy;
    gl_Position = viewProjection * vec4(worldPosition, 1);
}
