// The inside of a wall without a background.
@include Mesh.glsl
@include Water.glsl
uniform sampler2D mirrorTexture;

#ifdef FRAGMENT
// Returns the colour, multiplied by its alpha. The wall is a window when seen straight on, and a perfect mirror at a flat angle.
vec4 MirrorWall() {
    float facing = abs(dot(normalize(worldNormal), ToViewer(worldPosition)));
    float wet = smoothstep(0.8, 0.6, worldPosition.y - surfaceHeight);   // up to the crests of the ripples
    float mirrored = mix(0.05, 0.92, smoothstep(0.72, 0.42, facing) * wet);
    vec3 picture = texture(mirrorTexture, ScreenUV()).rgb * vec3(0.88, 0.98, 0.95);

    // What lies behind the wall is dimmed by the water as the picture is.
    vec3 veil = ThroughWater(vec3(0), worldPosition);
    vec3 clearness = clamp((ThroughWater(vec3(0.25), worldPosition) - veil) * 4.0, 0.0, 1.0);
    return vec4(veil + picture * mirrored * clearness, 1.0 - (1.0 - mirrored) * clearness.g);
}
#endif
