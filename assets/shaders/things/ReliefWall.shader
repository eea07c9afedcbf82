// A modelled back wall: two surfaces that the vertices' alpha blends, shaded by their red, under one fine grain.
@queue 2000
@tag Shape Solid
@property sampler2D mainTexture
@property sampler2D normalTexture
@property sampler2D blendedColours
@property sampler2D blendedNormals
@property sampler2D grainNormals
@property float grainRatio 1
@include Mesh.glsl

VARYING vec3 modelPlace;
VARYING vec3 modelNormal;
VARYING vec2 blendedUv;

@vertex
void main() {
    PlaceVertex();
    modelPlace = meshPosition;
    modelNormal = meshNormal;
    blendedUv = meshUV0.zw;
}

@pass 0 Forward
@keywords OVERLAY
@fragment
@include Coated.glsl

vec2 TiltOf(sampler2D normals, vec2 place) { return texture(normals, place).rg * 2.0 - 1.0; }

void main() {
    vec3 smoothNormal = SurfaceNormal();
    vec4 first = texture(mainTexture, uv);
    vec4 second = texture(blendedColours, blendedUv);
    // Where the two meet, the higher one wins, and the border is ragged.
    float raggedness = texture(waterNoise, uv * 1.7).b + 0.6 * texture(waterNoise, uv * 5.3).a - 0.8;
    float lead = 1.2 * (second.a - first.a) + 1.1 * raggedness;
    float blend = smoothstep(0.43, 0.57, vertexColor.a + lead * vertexColor.a * (1.0 - vertexColor.a));
    vec4 colours = mix(first, second, blend);
    Look look = Look(colours.rgb * (0.78 + 0.4 * colours.a), colours.a, 0.12, 1.0);
    CoatTwice(look, smoothNormal.y);

    vec2 tilt = mix(TiltOf(normalTexture, uv), TiltOf(blendedNormals, blendedUv), blend) + 0.4 * TiltOf(grainNormals, uv * grainRatio);
    vec3 normal = Bumped(smoothNormal, tilt / max(length(tilt), 1.0), look.relief);
    // Cracks and undersides see little of the lit water.
    float openness = mix(0.25, 1.0, smoothstep(0.0, 1.0, vertexColor.r)) * mix(0.58, 1.15, smoothstep(-0.8, 0.6, normal.y));
    Surface surface = Surface(worldPosition, normal, Bedded(look.albedo) * openness, look.gloss, 0.0);
    result = vec4(ThroughWater(ShadeInWater(surface), worldPosition), 1);
}

@include HighlightPass.glsl
