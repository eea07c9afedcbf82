// A bright speck that sinks from a dive site's surface: a soft dot, which fades with the distance.
@queue 3000
@include Mesh.glsl
@include World.glsl

@pass 0 Forward
@blend SrcAlpha OneMinusSrcAlpha
@cull off
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    float disc = 1.0 - smoothstep(0.1, 0.5, distance(uv, vec2(0.5)));
    float seen = max(1.0 - distance(eye.xyz, worldPosition) / max(clearDistance + fogDistance, 1.0), 0.0);
    result = vec4(upperWaterColour.rgb + 0.7, 0.8 * vertexColor.a * disc * seen);
}
