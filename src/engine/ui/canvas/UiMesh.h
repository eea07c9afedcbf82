#pragma once
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include <optional>
#include <span>
#include <vector>

namespace engine {

struct UiVertex {
    Vector2 position;
    Vector2 uv;
    Vector2 inBox;   ///< from the centre of its box
    Color32 color;
};

/// What the canvas' shader makes of a piece of a mesh.
enum class UiFill : std::uint8_t {
    Color,
    Glyph,     ///< the glyph atlas, in the vertices' colour
    Texture,   ///< the graphic's texture, multiplied by the colour
    Glass,     ///< what the cameras have drawn behind the canvas, blurred, below the colour
};

/// A rounded box. Vertices that no box limits lie in one without bounds.
struct UiBox {
    Vector2 halfSize{1e6f, 1e6f};
    float radius = 0;
    float softness = 0;   ///< the edge fades over twice this distance
    float borderWidth = 0;
    Color32 borderColor;
    UiFill fill = UiFill::Color;
};

/// What a graphic draws: triangles in its own rectangle's units, in pieces that share a box.
class UiMesh {
public:
    struct Piece {
        int firstVertex = 0;
        int vertexCount = 0;
        UiBox box;
    };
    struct BoxLook {
        Color top;
        Color bottom;
        float radius = 0;
        float softness = 0;
        float borderWidth = 0;
        Color border = Color::clear;
        UiFill fill = UiFill::Color;
        Rect uv{0, 0, 1, 1};
    };

    std::vector<UiVertex> vertices;
    std::vector<std::int32_t> indices;
    std::vector<Piece> pieces;
    std::optional<Vector2> pixelPoint;   ///< the canvas moves the mesh so that this point falls on a whole pixel

    void Clear();
    void AddBox(const Rect& area, const BoxLook& look);
    /// A soft box that leaves out what the rounded rectangle above it covers.
    void AddShadow(const Rect& area, const BoxLook& look, const Rect& cover, float coverRadius);
    void AddGlyph(const Rect& area, const Rect& uv, const Color& color);
    /// For charts and signs: returns the index of the vertex. The edges are hard.
    int AddVertex(const Vector2& position, const Color32& color);
    void AddTriangle(int a, int b, int c);
};

}
