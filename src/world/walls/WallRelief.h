#pragma once
#include "engine/assets/Mesh.h"
#include "geometry/hull/Vector3D.h"

namespace game {

class BackgroundWallSettings;
class WallModel;

/// The shape of a relief wall, in world space: a grid over the back of a volume, and skirts that close it at the sides and the top.
/// The grid's vertex at (column, row) is `column * Rows() + row`; the skirts' follow. A vertex carries:
/// - UV 0: the coordinates in the first surface's textures, then in the second's;
/// - colour: the shade in red, the fraction of the second surface in alpha.
class WallRelief {
public:
    /// Saves store only the seed. Changing a formula or the order of random numbers changes players' walls.
    WallRelief(const WallModel& model, const BackgroundWallSettings& settings, const engine::Bounds& volume, int seed);

    /// Each is 2 at least.
    int Columns() const { return columns_; }
    int Rows() const { return rows_; }
    Ref<engine::Mesh> CreateMesh() const;
    /// Divides the wall into at most 10 × 10 cells, and returns the points that each one's collider has to enclose.
    std::vector<std::vector<Vector3D>> CellPoints() const;
    /// Interpolates the grid's z at the point's x and y.
    float DepthAt(const engine::Vector3& point) const;

private:
    struct Edge {
        int first;   ///< its vertices run clockwise around the wall, as seen from the front
        int stride;
        int count;
        engine::Vector2 outwards;
    };

    void AddGrid(const WallModel& model, const BackgroundWallSettings& settings, int seed);
    void AddSkirt(const Edge& edge);
    /// How far both pairs of texture coordinates move along a way on the wall.
    engine::Vector4 TextureShift(const engine::Vector2& way) const;
    void AddVertex(engine::Vector3 position, engine::Vector4 uvs, engine::Color colour);
    void AddTriangle(int a, int b, int c);
    const engine::Vector3& GridVertex(int column, int row) const { return vertices_[std::size_t(column * rows_ + row)]; }

    engine::Bounds volume_;
    int columns_;
    int rows_;
    engine::Vector2 origin_;
    engine::Vector2 spacing_;
    engine::Vector2 textureScales_;   ///< of the first surface and of the second

    std::vector<engine::Vector3> vertices_;
    std::vector<engine::Vector3> normals_;
    std::vector<engine::Vector4> uvs_;
    std::vector<engine::Color> colours_;
    std::vector<std::int32_t> triangles_;
};

}
