// Reads the masks of the material library: the one that shapes a layer, and the pattern that fills it.
// The shader declares `mainTexture`.
@include baking/Flat.glsl
uniform vec4 mainTextureTexelSize;
uniform vec4 maskChannel;
uniform vec4 maskOffset;
uniform vec4 maskScale;

uniform sampler2D patternTexture;
uniform vec4 patternChannel;
uniform vec4 patternOffset;
uniform vec4 patternScale;
uniform vec4 patternDirection;
uniform vec4 patternColour;
uniform vec4 groundColour;

#ifdef FRAGMENT
// Coarser mipmaps than this many texels a pixel would mix a mask with its neighbours in the atlas.
const float MaxFootprint = 16.0;

vec2 Limited(vec2 gradient, sampler2D atlas) {
    float texels = length(gradient * vec2(textureSize(atlas, 0)));
    return gradient * min(1.0, MaxFootprint / max(texels, 1e-6));
}

float Sample(sampler2D atlas, vec4 channel, vec2 uv, vec2 rightwards, vec2 upwards) {
    return dot(textureGrad(atlas, uv, Limited(rightwards, atlas), Limited(upwards, atlas)), channel);
}

// A mask that repeats every unit of `tiles`.
float Repeated(sampler2D atlas, vec4 channel, vec2 offset, vec2 scale, vec2 tiles) {
    return Sample(atlas, channel, offset + fract(tiles) * scale, dFdx(tiles) * scale, dFdy(tiles) * scale);
}

// The layer's own mask, shown once: the mesh has mapped its coordinates into the atlas already.
vec2 DecalUV() { return layerUV.z == 0.0 ? layerUV.xy : layerUV.xy / layerUV.z; }
float DecalAt(vec2 uv) { return Sample(mainTexture, maskChannel, uv, dFdx(uv), dFdy(uv)); }

// The layer's own mask, repeated.
float TiledAt(vec2 tiles) { return Repeated(mainTexture, maskChannel, maskOffset.xy, maskScale.xy, tiles); }

// The pattern lies still in the part's texture, whatever the shape that it fills.
vec2 PatternTiles() {
    vec2 size = patternDirection.xy;
    return (place * patternDirection.z + place.yx * patternDirection.w) / mix(size, vec2(1), equal(size, vec2(0)));
}
float PatternAt(vec2 tiles) { return Repeated(patternTexture, patternChannel, patternOffset.xy, patternScale.xy, tiles); }

vec4 PatternedColor() {
    vec4 ground = Premultiplied(groundColour.rgb, groundColour.a);
    return mix(ground, Premultiplied(patternColour.rgb, patternColour.a), PatternAt(PatternTiles()));
}
#endif
