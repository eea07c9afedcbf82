// What every shader of the ground shares: where its two materials lie. `world/ground/GroundSurface.h` describes the mesh's channels.
@property sampler2D firstColours    // alpha is the height of the grains
@property sampler2D secondColours
@property float firstRelief 0
@property float secondRelief 0
@include Mesh.glsl

#ifndef CONTROL
VARYING vec4 groundUV;    // in the first material's textures, then in the second's
VARYING float topShare;   // 1 on the top, falling to 0 at the foot of the skirt
VARYING float plantShade;
#endif

#ifdef VERTEX
void PlaceGroundVertex() {
    PlaceVertex();
    groundUV = meshUV0;
    topShare = meshUV1.x;
    plantShade = meshUV2.x;
}
#endif

// How much of the first material shows. Where the two meet, the higher grains lie on top, so that sand fills the gaps of gravel.
float FirstShare(float blend, float firstHeight, float secondHeight) {
    float lead = (firstHeight - 0.5) * sqrt(firstRelief) - (secondHeight - 0.5) * sqrt(secondRelief);
    return smoothstep(-0.05, 0.05, 2.6 * (blend - 0.5) + clamp(lead, -0.8, 0.8));
}
