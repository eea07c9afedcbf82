#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <span>
#include <vector>

namespace engine {
class Material;
class Mesh;
class RenderTexture;
}

namespace game {

class SceneHost;
struct ShellPiece;

/// A grid of points over a tank's wall background, one a unit. Values for these points shade the background: 1 leaves it as it is.
class WallPaint {
public:
    explicit WallPaint(SceneHost& host);
    ~WallPaint();

    /// Whether the wall has a background. Without one there are no points.
    bool HasPaintableWall() const;
    /// In the world, row by row from the lower left. The first call builds the grid.
    std::span<const engine::Vector3> GetPaintPoints();
    std::span<const engine::Vector3> GetPaintNormals();
    int GetColumns() const { return columns_; }
    int GetRows() const { return rows_; }

    /// Does nothing before the grid is built, or unless there is one value for each point.
    void PaintValues(std::span<const float> values);
    /// Two pixels for each point in either direction. Empty while nothing is painted.
    const Ref<engine::RenderTexture>& PaintTexture() const { return texture_; }
    void ClearPaint();
    /// Destroys the grid and the paint.
    void Release();

private:
    const ShellPiece& Wall() const;
    /// Returns whether there is a wall with a grid.
    bool EnsureGrid();
    void BuildPaintGrid();

    SceneHost& host_;
    int columns_ = 0;
    int rows_ = 0;
    std::vector<engine::Vector3> points_;
    std::vector<engine::Vector3> normals_;
    Ref<engine::Mesh> mesh_;   ///< the grid over the unit square
    Ref<engine::Material> material_;
    Ref<engine::Material> filterMaterial_;
    Ref<engine::RenderTexture> texture_;
};

}
