// The water beyond a diver's sight. It depends only on the direction of the view, and lies behind everything wherever its mesh is.
@queue 1000
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@cull off
@depth nowrite always
@vertex
void main() {
    PlaceVertex();
    gl_Position.z = 0.0;
}
@fragment
void main() {
    vec3 direction = -ToViewer(worldPosition);
    float dither = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))) - 0.5;
    result = vec4(ThroughOpenWater(vec3(0), direction, 1e9) + dither / 255.0, 1);
}
