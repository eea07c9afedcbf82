// A flake of food: cut out of its square, and so thin that the light shines through it.
@queue 2450
@property sampler2D mainTexture
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 flake = texture(mainTexture, uv);
    if (flake.a < 0.4) discard;
    Surface surface = Surface(worldPosition, normalize(worldNormal), flake.rgb, 0.15, 0.0);
    result = vec4(ThroughWater(ShadeInWater(surface, 0.8), worldPosition), 1);
}
