// A cloud of stirred-up ground on a particle's square: soft, ragged, and lit like the water around it.
@queue 3000
@include Mesh.glsl
@include Water.glsl

// A stream of bubbles stirs up some twenty clouds in one place, and the ground has to show through all of them.
const float Thinness = 0.25;

@pass 0 Forward
@blend SrcAlpha OneMinusSrcAlpha
@cull off
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    if (IsHostShown() && !IsInVolume(worldPosition)) discard;
    vec4 wisps = textureLod(waterNoise, (worldPosition.xy + worldPosition.z) / 14.0, 0.0);
    float density = smoothstep(0.0, 1.0, 1.0 - 2.0 * distance(uv, vec2(0.5))) * (0.2 + 0.8 * wisps.b + 0.8 * wisps.a);
    vec3 color = vertexColor.rgb * DiffuseInWater(LightAt(worldPosition, vec3(0)), vec3(0, 0.8, 0));
    result = vec4(ThroughWater(color, worldPosition), Thinness * vertexColor.a * min(density, 1.0));
}
