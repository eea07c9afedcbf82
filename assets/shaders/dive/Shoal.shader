// A school of small silvery fish in one mesh; `dives/shoals/ShoalMesh.h` describes its channels.
@property sampler2D mainTexture
@property float beatRate 5
@property float bodyWaves 3
@property float tailSwing 0.7
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@cull off
@vertex
// A school is taller than the room above its path, so its upper fish close ranks under the surface.
float BelowSurface(float height) {
    const float Layer = 30.0;
    float start = surfaceHeight - 5.0 - Layer;
    return height < start ? height : start + Layer * (1.0 - exp((start - height) / Layer));
}

void main() {
    float along = meshUV0.z;
    float phase = 6.2832 * meshUV0.w;
    float beat = 2.0 * beatRate * worldTime.y + 9.0 * phase - bodyWaves * along;
    vec3 place = meshUV2.xyz + meshUV1.xyz * (0.5 + 0.5 * sin((0.7 + 0.6 * meshUV0.w) * worldTime.y + phase));
    vec3 body = meshPosition + vec3(tailSwing * (0.15 + along * along) * sin(beat), 0, 0);
    // The flanks turn with the beat, which makes the school glitter.
    PlaceVertex(place + body, meshNormal + vec3(0, 0.25 * sin(5.0 * phase + worldTime.y), 0.4 * meshNormal.x * cos(beat)));

    float height = (model * vec4(place, 1)).y;
    worldPosition.y += BelowSurface(height) - height;
    gl_Position = viewProjection * vec4(worldPosition, 1);
}
@fragment
void main() {
    vec3 normal = faceforward(normalize(worldNormal), worldPosition - eye.xyz, worldNormal);
    Surface surface = Surface(worldPosition, normal, texture(mainTexture, uv).rgb, 0.7, 0.0);
    result = vec4(ThroughWater(ShadeInWater(surface), worldPosition), 1);
}
