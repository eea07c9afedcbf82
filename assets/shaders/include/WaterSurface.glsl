// What both sides of a tank's surface share: its shape, with the rim that climbs up the glass, and its mirror picture.
@include Mesh.glsl
@include Water.glsl
@include Ripples.glsl
uniform sampler2D mirrorTexture;

// 1 at the glass, and 0 where the water lies flat.
float Meniscus(vec2 place) {
    vec2 toGlass = min(place, 1.0 - place) * waterSize.xz;
    float rise = clamp(1.0 - min(toGlass.x, toGlass.y) / 0.75, 0.0, 1.0);
    return rise * rise;
}

#ifdef VERTEX
void PlaceSurfaceVertex(float height) { PlaceVertex(meshPosition + vec3(0, height, 0), vec3(0, 1, 0)); }
#endif

#ifdef FRAGMENT
// The slope of the ripples, and of the slight swell that living water always has.
vec2 SurfaceSlope() {
    vec2 swell = texture(waveNormals, worldPosition.xz / 47.0 + worldTime.x * vec2(0.5, 0.3)).xy +
                 texture(waveNormals, worldPosition.zx / 31.0 - worldTime.x * vec2(0.4, 0.6)).yx - 1.0;
    return RippleSlope(uv) - 0.12 * swell;
}

// How far the picture moves when the view is shifted by so many units at this point.
vec2 ScreenShift(vec2 shift) { return 0.5 * shift * vec2(projection[0][0], projection[1][1]) / max(EyeDepthOf(worldPosition), 10.0); }

// The mirror picture, shifted by so many units. Beyond the far glass it holds nothing, so the shift shrinks towards there.
// In a wall's mirror the same picture serves: the side copies continue the background in it.
vec3 MirrorPicture(vec2 shift) {
    // The picture is that of a level surface, and empty beyond its far edge, where troughs can be seen. With smoothed edges, the middle
    // of a pixel can lie beside the surface.
    vec2 place = clamp(uv, 0.0, 1.0);
    vec3 level = vec3(waterMin.x + place.x * waterSize.x, surfaceHeight, waterMin.z + place.y * waterSize.z);
    vec4 seen = viewProjection * vec4(level, 1);

    vec3 toViewer = ToViewer(level);
    vec2 toFarGlass = mix(1.0 - place, place, step(0.0, toViewer.xz)) * waterSize.xz / max(abs(toViewer.xz), 1e-3);
    float room = 0.7 * min(toFarGlass.x, toFarGlass.y) * abs(toViewer.y);
    shift.y *= room / (room + abs(shift.y) + 1e-4);
    return texture(mirrorTexture, 0.5 + 0.5 * seen.xy / seen.w + ScreenShift(shift)).rgb;
}

// The slope along the picture's width, and along the view.
vec2 SeenSlope(vec2 slope) {
    vec2 right = vec2(view[0][0], view[2][0]);
    return vec2(dot(slope, right), dot(slope, vec2(-right.y, right.x)));
}
#endif
