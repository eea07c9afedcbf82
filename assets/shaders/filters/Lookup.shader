// Each colour becomes the one at its place in a colour cube, which lies in a 3D texture or, slice by slice, in a strip.
@include Image.glsl
@include ColorSpaces.glsl
uniform sampler3D table;
uniform sampler2D strip;
uniform float strength;
uniform float columns;   // of large pixels across the image; 0 for none

#ifdef FRAGMENT
// The place in the cube, in cells from the centre of the first.
vec3 CellOf(vec3 color, int side) { return clamp(color, 0.0, 1.0) * float(side - 1); }

vec3 InTable(vec3 color) {
    int side = textureSize(table, 0).x;
    return texture(table, (CellOf(color, side) + 0.5) / float(side)).rgb;
}

// Within one slice, which lies beside the others.
vec3 InSlice(vec3 cell, float slice) {
    vec2 size = vec2(textureSize(strip, 0));
    return texture(strip, vec2(slice * size.y + cell.r + 0.5, size.y - cell.g - 0.5) / size).rgb;
}

vec3 InStrip(vec3 color) {
    int side = textureSize(strip, 0).y;
    vec3 cell = CellOf(color, side);
    float slice = floor(cell.b);
    return mix(InSlice(cell, slice), InSlice(cell, min(slice + 1.0, float(side - 1))), cell.b - slice);
}

// A palette's colours are never mixed.
vec3 NearestInTable(vec3 color) { return texelFetch(table, ivec3(round(CellOf(color, textureSize(table, 0).x))), 0).rgb; }

vec3 NearestInStrip(vec3 color) {
    int side = textureSize(strip, 0).y;
    ivec3 cell = ivec3(round(CellOf(color, side)));
    return texelFetch(strip, ivec2(cell.b * side + cell.r, side - 1 - cell.g), 0).rgb;
}

vec4 Pixelated() {
    if (columns <= 0.0) return Source();
    vec2 cells = vec2(columns, max(round(columns * mainTextureTexelSize.w / mainTextureTexelSize.z), 1.0));
    return SourceCell(cells);
}

vec4 Mixed(vec4 color, vec3 found) { return vec4(mix(color.rgb, found, strength), color.a); }
#endif

#define FILTER(source, Find) { vec4 color = source; result = Mixed(color, Find(color.rgb)); }
#define FILTER_LINEAR(source, Find) { vec4 color = ToGamma(source); result = ToLinear(Mixed(color, Find(color.rgb))); }

@pass 0 Table
@fragment
void main() { FILTER(Source(), InTable) }

@pass 1 TableLinear
@fragment
void main() { FILTER_LINEAR(Source(), InTable) }

@pass 2 Strip
@fragment
void main() { FILTER(Source(), InStrip) }

@pass 3 StripLinear
@fragment
void main() { FILTER_LINEAR(Source(), InStrip) }

@pass 4 PaletteTable
@fragment
void main() { FILTER(Pixelated(), NearestInTable) }

@pass 5 PaletteTableLinear
@fragment
void main() { FILTER_LINEAR(Pixelated(), NearestInTable) }

@pass 6 PaletteStrip
@fragment
void main() { FILTER(Pixelated(), NearestInStrip) }

@pass 7 PaletteStripLinear
@fragment
void main() { FILTER_LINEAR(Pixelated(), NearestInStrip) }
