// The inside of a wall without a background.
@include Mesh.glsl
@include Water.glsl
uniform sampler2D mirrorTexture;

#ifdef FRAGMENT
// Where to read the picture for this fragment, so that so many pixels around it are filled. Beyond a corner of the tank the picture is
// empty, and would leave a dark line there.
vec2 PictureUV(float reach) {
    vec2 toCorners = 0.5 * waterSize.xz - abs(worldPosition.xz - waterMin.xz - 0.5 * waterSize.xz);
    float toCorner = abs(worldNormal.x) > abs(worldNormal.z) ? toCorners.y : toCorners.x;
    vec2 perPixel = vec2(dFdx(toCorner), dFdy(toCorner));
    float steepness = max(length(perPixel), 1e-6);
    float missing = max(reach - toCorner / steepness, 0.0);
    return ScreenUV() + missing * perPixel / steepness / viewportRect.zw;
}

// The picture has fewer pixels than the screen; without the blur its edges would be stairs.
vec3 SoftPicture() {
    const float Blur = 3.2;
    vec2 texel = 1.0 / vec2(textureSize(mirrorTexture, 0));
    vec2 middle = PictureUV(Blur * texel.x * viewportRect.z + 0.5);
    vec3 sum = 2.0 * texture(mirrorTexture, middle).rgb;
    for (int i = 0; i < 6; ++i) {
        float angle = 1.0472 * float(i);
        sum += texture(mirrorTexture, middle + (i % 2 == 0 ? 1.5 : Blur) * texel * vec2(cos(angle), sin(angle))).rgb;
    }
    return sum / 8.0;
}

// Returns the colour, multiplied by its alpha. The wall is a window when seen straight on, and a perfect mirror at a flat angle.
vec4 MirrorWall() {
    float facing = abs(dot(normalize(worldNormal), ToViewer(worldPosition)));
    float wet = smoothstep(0.8, 0.6, worldPosition.y - surfaceHeight);   // up to the crests of the ripples
    float mirrored = mix(0.05, 0.92, smoothstep(0.72, 0.42, facing) * wet);
    vec3 picture = SoftPicture() * vec3(0.92, 0.96, 0.98);

    // What lies behind the wall is dimmed by the water as the picture is. At the surface, the middle of a pixel can lie in the air.
    vec3 point = worldPosition - vec3(0, fwidth(worldPosition.y), 0);
    vec3 veil = ThroughWater(vec3(0), point);
    vec3 clearness = clamp((ThroughWater(vec3(0.25), point) - veil) * 4.0, 0.0, 1.0);
    return vec4(veil + picture * mirrored * clearness, 1.0 - (1.0 - mirrored) * clearness.g);
}
#endif
