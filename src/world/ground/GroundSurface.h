#pragma once
#include "engine/assets/Mesh.h"
#include "world/ground/GroundGrid.h"
#include <optional>

namespace game {

/// Where the textures of a ground's two materials lie.
struct GroundTiling {
    engine::Vector2 frequencies;   ///< repeats per unit, of the first material and of the second
    engine::Vector4 offset;        ///< u and v of the first material, then of the second
};

enum class GroundEdge : std::uint8_t {
    Open,
    Skirted,   ///< closed by four sides, and by a bottom in a second sub-mesh
};

struct GroundSurfaceHit {
    engine::Vector3 point;
    int vertex = 0;   ///< the first of the triangle that was hit
};

/// Turns a ground's grid into a mesh in world space. The cell at (column, row) has the vertex `row * columns + column`; the skirt's
/// vertices follow. A vertex carries:
/// - UV 0: the coordinates in the first material's textures, then in the second's;
/// - UV 1: (1, 1) on the top, (0, 0) at the foot of the skirt;
/// - UV 2: how much plants shade the ground, from 0 to 1;
/// - colour: the first coating in red, 1 in green along the glass, the second coating in blue, the blend in alpha.
class GroundSurface {
public:
    /// The ground covers `area` and stands on its floor. It needs two columns and two rows at least.
    GroundSurface(int columns, int rows, const engine::Bounds& area, GroundEdge edge);

    /// Gives the mesh the grid's vertices and bounds, and the triangles if it has none yet. Reuses the buffers of the last call.
    void Fill(engine::Mesh& mesh, const GroundGrid& cells, const GroundTiling& tiling);
    /// Darkens the mesh below plants. The denser the vertices of the plants lie, the deeper is the shade.
    void FillShade(engine::Mesh& mesh, std::span<const engine::Vector3> plantVertices) const;
    /// Returns the nearest hit on the top, as it was last filled.
    std::optional<GroundSurfaceHit> Raycast(const engine::Ray& ray) const;
    /// Where the cell's vertex is, as it was last filled.
    const engine::Vector3& TopVertex(int column, int row) const { return vertices_[std::size_t(row * columns_ + column)]; }

private:
    /// A vertex at the foot of the skirt.
    struct SkirtVertex {
        int top;   ///< the vertex above it
        engine::Vector3 outwards;
    };

    void AddTopTriangles();
    void AddSkirt();
    /// Adds the vertex below `top`, and the quad back to the same side's previous vertex, unless it is the side's first.
    void AddSkirtVertex(int top, const engine::Vector3& outwards, bool isFirst);
    void FillTop(const GroundGrid& cells, const GroundTiling& tiling);
    void FillTopNormals();
    void FillSkirt(const GroundTiling& tiling);
    int TopVertexCount() const { return columns_ * rows_; }

    int columns_;
    int rows_;
    engine::Bounds area_;
    std::vector<SkirtVertex> skirt_;
    std::vector<std::int32_t> triangles_;   ///< the top, then the skirt
    std::vector<std::int32_t> bottomTriangles_;
    std::size_t topIndexCount_ = 0;

    std::vector<engine::Vector3> vertices_;
    std::vector<engine::Vector3> normals_;
    std::vector<engine::Vector4> uvs_;
    std::vector<engine::Vector2> surfaceFlags_;
    std::vector<engine::Color> colors_;
};

}
