// The depth of the opaque scene. A camera copies it when a shader that it draws includes this file, or when its
// `depthTextureMode` asks for it, as an image effect needs. Only the later queues and image effects can read it.
@include Camera.glsl
uniform sampler2D sceneDepth;

// How far in front of the camera the scene lies at a point of the picture. Where nothing was drawn, that is the far plane.
float SceneEyeDepth(vec2 screenUV) {
    vec4 point = inverseProjection * vec4(vec3(screenUV, textureLod(sceneDepth, screenUV, 0.0).r) * 2.0 - 1.0, 1);
    return -point.z / point.w;
}
