// A plain solid surface: texture, tint and vertex colours under the scene's light, probe and fog.
@queue 2000
@tag Shape Solid
@property sampler2D mainTexture
@property vec4 tint 1 1 1 1
@property float gloss 0
@property float reflectivity 0
@include Mesh.glsl
@include Lit.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 albedo = texture(mainTexture, uv) * tint * vertexColor;
    vec3 color = Shade(Surface(worldPosition, SurfaceNormal(), albedo.rgb, gloss, reflectivity));
    result = vec4(ApplyFog(color, worldPosition), albedo.a);
}
