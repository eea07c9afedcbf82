// Tiles with joints between them, over the image or as a mosaic of it.
@include Image.glsl
uniform float cellSize;   // of a tile with its joints, in pixels
uniform float gap;        // the width of a joint, in pixels

#ifdef FRAGMENT
vec2 Cells() { return mainTextureTexelSize.zw / cellSize; }

// From the centre of the tile, in tiles.
vec2 InTile() { return fract(uv * Cells()) - 0.5; }

// One colour for each tile, lit from the upper left.
vec4 Tile() {
    vec4 color = SourceCell(Cells());
    return vec4(color.rgb * (1.05 + 0.35 * (InTile().y - InTile().x)), color.a);
}

vec4 Jointed(vec4 color, float fromCentre) {
    float soft = 1.0 / cellSize;
    float joint = smoothstep(-soft, soft, fromCentre - 0.5 * (1.0 - gap / cellSize));
    return vec4(color.rgb * mix(1.0, 0.4, joint), color.a);
}

float ToSide() { return max(abs(InTile().x), abs(InTile().y)); }
#endif

@pass 0 Squares
@fragment
void main() { result = Jointed(Source(), ToSide()); }

@pass 1 Discs
@fragment
void main() { result = Jointed(Source(), length(InTile())); }

@pass 2 SquareMosaic
@fragment
void main() { result = Jointed(Tile(), ToSide()); }

@pass 3 RoundMosaic
@fragment
void main() { result = Jointed(Tile(), length(InTile())); }
