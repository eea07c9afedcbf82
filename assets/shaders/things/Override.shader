// Stands in for the materials of a scene part while it must not hide what lies behind it: see-through, with a bright outline.
@queue 3000
@property sampler2D mainTexture
@include Mesh.glsl
@include Water.glsl

@pass 0 Forward
@keywords CUTOUT
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
#ifdef CUTOUT
    if (texture(mainTexture, uv).a < 0.5) discard;
#endif
    vec3 normal = SurfaceNormal();
    float outline = pow(1.0 - min(abs(dot(normal, ToViewer(worldPosition))), 1.0), 2.0);
    vec3 color = ShadeInWater(Surface(worldPosition, normal, texture(mainTexture, uv).rgb, 0.0, 0.0));
    result = vec4(ThroughWater(color + 0.4 * outline, worldPosition), mix(0.3, 0.8, outline));
}
