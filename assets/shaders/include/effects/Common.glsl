// What all passes of the post effect share. A path's shader defines WITHOUT_DEPTH when its camera keeps none.
@include Image.glsl
@include Camera.glsl
uniform sampler2D sceneDepth;

float Brightest(vec3 colour) { return max(colour.r, max(colour.g, colour.b)); }

// The distance in front of the camera for a value of the depth buffer.
float EyeDepth(float stored) {
    vec2 point = inverseProjection[2].zw * (stored * 2.0 - 1.0) + inverseProjection[3].zw;
    return -point.x / point.y;
}

float EyeDepthAt(vec2 place) { return EyeDepth(textureLod(sceneDepth, place, 0.0).r); }

// As a share of the far clip distance.
float DepthAt(vec2 place) {
#ifdef WITHOUT_DEPTH
    return 0.5;
#else
    return EyeDepthAt(place) / EyeDepth(1.0);
#endif
}

// To the left, to the right, below and above, one pixel of the source away.
vec4 DepthsAround(vec2 place) {
    vec3 pixel = vec3(mainTextureTexelSize.xy, 0);
    return vec4(DepthAt(place - pixel.xz), DepthAt(place + pixel.xz), DepthAt(place - pixel.zy), DepthAt(place + pixel.zy));
}

// How far the depth leaves a plane here. It is large on a silhouette, and small on a slope.
float DepthStep(float depth, vec4 around) { return max(abs(around.x + around.y - 2.0 * depth), abs(around.z + around.w - 2.0 * depth)); }

// 1 on a silhouette, 0 elsewhere.
float Silhouette(float depth, vec4 around) { return smoothstep(0.01, 0.03, DepthStep(depth, around) / max(depth, 1e-6)); }

// Distances on the picture become round when x is multiplied by this.
float Aspect() { return viewportRect.z / max(viewportRect.w, 1.0); }
