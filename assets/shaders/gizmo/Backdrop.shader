// The soft shade behind the gizmo's handles. The disc always faces the viewer.
@queue 4000
@include Mesh.glsl

@pass 0 Forward
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite always
@cull off
@vertex
void main() {
    uv = meshUV0.xy;
    gl_Position = projection * (view * model[3] + vec4(meshPosition.xy * length(model[0].xyz), 0, 0));
}
@fragment
void main() { result = vec4(0, 0.01, 0.03, 0.35 * smoothstep(0.0, 0.45, uv.x)); }
