#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/DrawCall.h"
#include "engine/ui/canvas/UiMesh.h"

namespace engine {

/// The graphics of a canvas as one mesh. Its vertices stay in their graphics' units, and a table tells the shader for each piece where it lies,
/// how it looks and what masks it. So what moves or fades only changes its rows of the table.
class CanvasMesh {
public:
    /// The part of the mesh that holds a graphic.
    struct Range {
        std::size_t batch = 0;
        std::size_t firstIndex = 0;
        std::size_t indexCount = 0;
        std::size_t firstVertex = 0;
        std::size_t vertexCount = 0;
        std::size_t firstPiece = 0;
        std::size_t pieceCount = 0;
    };
    /// What lies around a graphic: its transform, and its groups and masks.
    struct Surroundings {
        const Matrix4x4& toScreen;
        float alpha = 1;
        Vector4 clip;     ///< left, bottom, right and top, in pixels
        float fade = 0;   ///< pixels over which the content fades at the lower and the upper edge
    };

    void Clear();
    /// Adds a graphic above those before it. It has to be placed next.
    Range Append(const UiMesh& mesh, const Ref<Material>& material, const Ref<Texture>& texture);
    /// Puts a graphic's new mesh into its range. Returns false if it doesn't fit.
    bool Replace(const Range& range, const UiMesh& mesh, const Ref<Material>& material, const Ref<Texture>& texture);
    void Place(const Range& range, const UiMesh& mesh, const Surroundings& surroundings);

    /// Takes over all changes since the last call. To be called before the following.
    void Commit();
    /// Whether a visible piece shows the blurred screen.
    bool ShowsGlass() const { return showsGlass_; }
    /// Either texture may be empty.
    void Draw(const Ref<Texture>& atlas, const Ref<Texture>& blurredScreen);
    int DrawCallCount() const { return int(batchCount_); }

private:
    /// What is drawn in one call.
    struct Batch {
        Ref<Material> material;   ///< empty: the canvas' own
        Ref<Texture> texture;
        bool isGlass = false;
        std::vector<std::int32_t> indices;
        ShaderValues values;
    };
    Batch& BatchFor(const Ref<Material>& material, const Ref<Texture>& texture, bool isGlass);
    void Write(const Range& range, const UiMesh& mesh);
    void CommitVertices();
    void CommitPieces();

    std::vector<Vector3> positions_;   ///< z is the vertex' piece
    std::vector<Color32> colors_;
    std::vector<Vector4> places_;   ///< texture coordinates, and the place in the box
    std::vector<Batch> batches_;
    std::size_t batchCount_ = 0;   ///< of those in use; the others keep their memory
    bool verticesChanged_ = false;
    const Ref<Mesh> mesh_ = New<Mesh>();

    /// A row of the table, as `Interface.glsl` reads it. Lengths are pixels.
    struct Piece {
        Vector4 axes;   ///< of the graphic's space on the screen: the first row of the matrix, then the second
        Vector2 origin;
        float alpha = 0;
        float clipSteepness = 0;   ///< opacity per pixel at the lower and the upper edge of the mask
        Vector4 clip;
        Vector2 halfSize;
        float radius = 0;
        float steepness = 0;   ///< opacity per pixel at the edge
        Color border;
        float fill = 0;
        float borderWidth = 0;
        float scale = 0;   ///< pixels in a unit
        float padding = 0;
    };
    std::vector<Piece> pieces_;
    bool piecesChanged_ = false;
    bool showsGlass_ = false;
    const Ref<Texture2D> table_ = New<Texture2D>(1, 1, TextureFormat::RGBAFloat);

    Ref<Material> material_;
    std::vector<DrawCall> drawCalls_;
};

}
