// The seabed demo's background: open water, and the glitter of its surface far above.
@queue 1000
@include demo/Water.glsl

@pass 0 Forward
@cull off
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 direction = normalize(worldPosition);
    vec2 surface = direction.xz / max(direction.y, 0.05);
    float glitter = texture(patterns, surface * 0.4 + sceneTime * 0.01).b * texture(patterns, surface * 0.13).a;
    result = Finish(WaterColor(direction) * (1.0 + glitter * smoothstep(0.15, 0.55, direction.y)));
}
