#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/math/Shapes.h"

namespace game {

/// The textures of all plants: front and back of each `StockLeaf`, and a strip for stems. A leaf's outline is its mesh, so nothing is cut
/// out.
struct LeafAtlas {
    /// Pale. It spans the whole height and repeats along v, as the tube of a branch needs.
    static constexpr engine::Rect StemRect{.x = 0.975f, .y = 0, .width = 0.018f, .height = 1};
    static constexpr int FullSize = 1024;

    /// To be multiplied by the vertex colour. Alpha is how much light passes through: high on the blade, low on veins and stems.
    Ref<engine::Texture2D> colors;
    /// As `TexturePainter::PaintNormals` writes them, along the first texture coordinate.
    Ref<engine::Texture2D> normals;

    /// Tests ask for a small size, such as 64.
    static LeafAtlas Paint(int size = FullSize);
};

}
