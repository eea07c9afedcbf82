// Tiles with joints between them, over the image or as a mosaic of it.
@include Image.glsl
uniform vec4 cells;   // how many tiles there are across and upwards
uniform float gap;    // as a share of a tile

#ifdef FRAGMENT
// From the centre of the tile, in tiles.
vec2 InTile() { return fract(uv * cells.xy) - 0.5; }

// One colour for each tile, lit from the upper left.
vec4 Tile() {
    vec2 middle = (floor(uv * cells.xy) + 0.5) / cells.xy;
    vec4 color = vec4(0);
    for (int i = 0; i < 4; ++i) color += texture(mainTexture, middle + (vec2(i & 1, i >> 1) - 0.5) * 0.5 / cells.xy);
    vec2 inTile = InTile();
    return vec4(color.rgb / 4.0 * (1.05 + 0.35 * (inTile.y - inTile.x)), color.a / 4.0);
}

vec4 Jointed(vec4 color, float fromCentre) {
    float soft = cells.x * mainTextureTexelSize.x;
    float joint = smoothstep(-soft, soft, fromCentre - 0.5 * (1.0 - gap));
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
