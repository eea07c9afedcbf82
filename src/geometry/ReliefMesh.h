#pragma once
#include "engine/assets/Mesh.h"
#include <optional>

namespace game {

/// Heights from 0 to 1 that a mesh looks up by its texture coordinates, row after row. 0.5 changes nothing.
class ReliefMap {
public:
    /// Throws `ArgumentError` for fewer than `size` rows of `size` heights. The heights must outlive the map.
    ReliefMap(std::span<const float> heights, int size);
    /// Returns the nearest height; beyond the map that of its edge.
    float At(const engine::Vector2& uv) const;

private:
    std::span<const float> heights_;
    int size_;
};

/// A mesh that a map of heights shapes: it raises and lowers the surface, and makes it finer where there is detail.
/// A seam group holds the vertices at one place on the different sides of a texture's seams. `ToMesh` joins them again.
///
///     ReliefMesh relief(vertices, uvs, triangles, seamGroups);
///     relief.SubdivideWhere(map, 0.6f);
///     relief.Displace(map, {.bright = 0.2f, .smoothing = 0.5f});
///     auto mesh = relief.ToMesh();
class ReliefMesh {
public:
    using Vector3 = engine::Vector3;
    using Triangle = std::array<std::int32_t, 3>;
    using Group = std::vector<std::int32_t>;

    /// Throws `IndexError` for an index without a vertex, and `ArgumentError` when the lists differ in length or a vertex is in two groups.
    ReliefMesh(std::vector<Vector3> vertices, std::vector<engine::Vector2> uvs, std::span<const std::int32_t> triangles,
               std::vector<Group> seamGroups = {});

    /// Along the normals.
    struct Amounts {
        float bright = 0;      ///< how far a height of 1 moves the surface
        float dark = 0;        ///< how far a height of 0 does
        float smoothing = 0;   ///< see `Smooth`
    };
    /// Without smoothing, the normals stay those from before.
    void Displace(const ReliefMap& map, const Amounts& amounts);
    /// Moves vertices towards the mean of themselves and their neighbours, by a fraction from 0 to 1. A mask selects the vertices.
    void Smooth(float amount, const std::vector<bool>* mask = nullptr);
    /// Splits each triangle with a corner above the threshold into four, and its neighbours so that no crack appears.
    void SubdivideWhere(const ReliefMap& map, float threshold);

    /// Moves the vertices of each seam group together, and returns a mesh of all.
    Ref<engine::Mesh> ToMesh();

    const std::vector<Vector3>& Vertices() const { return vertices_; }
    const std::vector<engine::Vector2>& Uvs() const { return uvs_; }
    const std::vector<Triangle>& Triangles() const { return triangles_; }
    const std::vector<Group>& SeamGroups() const { return seamGroups_; }
    /// Of length 1; the mean of the triangles around each vertex, whatever their size. Zero for a vertex without triangles.
    const std::vector<Vector3>& Normals();

private:
    class Subdivision;

    void AddSeamGroup(Group group);
    void JoinSeams();

    std::vector<Vector3> vertices_;
    std::vector<engine::Vector2> uvs_;
    std::vector<Triangle> triangles_;
    std::vector<Group> seamGroups_;
    std::vector<std::int32_t> groupOf_;   ///< by vertex, or -1
    std::vector<Vector3> normals_;
    bool normalsValid_ = false;
};

}
