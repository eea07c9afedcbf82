// Specks in the water. Each drifts on a slow loop of its own, glints as it turns, and shows most where the water is brightly lit.
// Its triangle only carries a soft dot.
@queue 3000
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@blend SrcAlpha OneMinusSrcAlpha
@cull off
@depth nowrite
VARYING vec4 speckColor;
VARYING vec2 inSpeck;   // its length is 1 at the rim of the dot
@vertex
// The corners of each triangle, from the centre of its inscribed circle and with that circle's radius as the unit.
const vec2 Corners[3] = vec2[](vec2(-1.0, -2.4142), vec2(2.4142, 1.0), vec2(-1.0, 1.0));

void main() {
    inSpeck = Corners[gl_VertexID % 3];
    float phase = meshUV0.z;
    vec3 speeds = vec3(0.21, 0.13, 0.17) * (0.7 + 0.6 * fract(7.0 * phase));
    vec3 drift = vec3(1.6, 0.9, 1.2) * sin(worldTime.y * speeds + phase * vec3(1, 5, 11));
    PlaceVertex(meshPosition + drift, meshNormal);

    // A speck fades out before it drifts through the glass or the surface.
    vec3 top = vec3(volumeMax.x, surfaceHeight, volumeMax.z);
    vec3 room = min(worldPosition - volumeMin.xyz, top - worldPosition);
    float inside = smoothstep(0.0, 1.0, min(room.x, min(room.y, room.z)));
    float glint = pow(0.5 + 0.5 * sin(worldTime.y * 0.9 + 17.0 * phase), 6.0);
    vec3 light = GlowAt(worldPosition) * (0.8 + 0.7 * glint);
    // Right before the eyes of a viewer in the water it would be a large disc.
    float seen = inside * smoothstep(1.0, 8.0, distance(eye.xyz, worldPosition));
    speckColor = vec4(ThroughWater(meshColor.rgb * vec3(0.85, 0.97, 1.0) * light, worldPosition), meshColor.a * seen);
}
@fragment
void main() { result = vec4(speckColor.rgb, speckColor.a * (1.0 - smoothstep(0.2, 1.0, length(inSpeck)))); }
