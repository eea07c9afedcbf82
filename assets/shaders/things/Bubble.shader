// A bubble of air on a particle's square: clear in the middle, silver where its skin mirrors the bright water, with a glint of the lamp.
// The particle's red is a random number.
@queue 3000
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    float own = vertexColor.r;
    // The bubble is smaller than its square, and wobbles in it as it rises.
    float wobble = worldPosition.y * (0.5 + 0.5 * own) + 40.0 * own;
    float radius = mix(0.13, 0.3, own * own);
    vec2 place = (uv - vec2(0.5 + 0.13 * sin(wobble), 0.5)) / (radius * vec2(1.0, 0.86 + 0.08 * cos(2.0 * wobble)));
    float reach = length(place);
    float blur = max(fwidth(reach), 0.04);
    float inside = 1.0 - smoothstep(1.0 - blur, 1.0 + blur, reach);
    if (inside <= 0.0 || (IsHostShown() && (!IsInVolume(worldPosition) || worldPosition.y > surfaceHeight))) discard;

    float skin = smoothstep(0.45 - blur, 0.98, reach);
    float glint = 1.0 - smoothstep(0.0, 0.3 + blur, distance(place, vec2(-0.25, 0.5)));
    WaterLight light = LightAt(worldPosition, vec3(0));
    vec3 silver = (0.9 * light.ambient + light.direct * (0.45 + 0.4 * place.y)) * vec3(0.9, 1.0, 1.08);
    float opacity = inside * min(0.1 + 0.75 * skin + glint, 1.0);
    result = vec4(ThroughWater(silver + 1.5 * glint * light.direct, worldPosition) * opacity, opacity);
}
