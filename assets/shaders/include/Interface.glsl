// For everything on a canvas: places the vertices, and covers rounded boxes within their mask. Lengths are pixels of the screen.
// A shader for one kind of graphic adds `@queue 3000`, `@cull off`, `@depth always nowrite` and `@blend One OneMinusSrcAlpha`.
noperspective VARYING vec4 tint;
noperspective VARYING vec4 place;      // the texture's coordinates, and the point from the centre of its box
noperspective VARYING vec2 onScreen;   // 0 to 1
flat VARYING vec4 clip;                // the mask's left, lower, right and upper edge
flat VARYING vec4 box;                 // half the size, the corners' radius, and how steeply the edge falls
flat VARYING vec4 border;              // its colour
flat VARYING vec4 look;                // the fill, the border's width, the opacity, and how steeply the mask's edge falls

#ifdef VERTEX
layout(location = 0) in vec3 meshPosition;   // z is the piece's number
layout(location = 3) in vec4 meshColor;
layout(location = 6) in vec4 meshPlace;
uniform sampler2D pieceTable;
uniform mat4 viewProjection;

vec4 PieceValue(int index) {
    int piece = int(meshPosition.z);
    return texelFetch(pieceTable, ivec2(piece % 128 * 6 + index, piece / 128), 0);
}

void PlaceVertex() {
    vec4 axes = PieceValue(0);
    vec4 more = PieceValue(1);
    vec4 fill = PieceValue(5);
    vec2 point = vec2(dot(axes.xy, meshPosition.xy), dot(axes.zw, meshPosition.xy)) + more.xy;
    gl_Position = viewProjection * vec4(point, 0, 1);
    onScreen = gl_Position.xy * 0.5 + 0.5;
    tint = meshColor;
    place = vec4(meshPlace.xy, meshPlace.zw * fill.z);
    clip = PieceValue(2);
    box = PieceValue(3);
    border = PieceValue(4);
    look = vec4(fill.xy, more.zw);
}
#endif

#ifdef FRAGMENT
// The distance from the box's edge, negative inside.
float BoxDistance() {
    vec2 corner = abs(place.zw) - box.xy + box.z;
    return length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - box.z;
}

// How much of the pixel lies within box and mask.
float Coverage(float outside) {
    vec2 inMask = min(gl_FragCoord.xy - clip.xy, clip.zw - gl_FragCoord.xy) + 0.5;
    float inside = clamp(min(0.5 - outside * box.w, min(inMask.x, inMask.y * look.w)), 0.0, 1.0);
    return box.w < 1.0 ? inside * inside * (3.0 - 2.0 * inside) : inside;
}
#endif
