/*
 * Refines, displaces and smooths a triangle mesh by a grid of heights. Positions, texture
 * coordinates and group numbers are parallel lists by vertex, so whatever adds a vertex must
 * extend all three. Normals are computed on demand and kept until smoothing or subdivision marks
 * them stale. `SubdivideWhere` belongs before `Displace`, which moves existing vertices alone, and
 * `ToMesh` closes seams that the earlier steps may have pulled apart.
 */
#include "geometry/ReliefMesh.h"
#include "base/Map.h"
#include "geometry/IndexLists.h"

namespace game {

using namespace engine;

static constexpr std::int32_t None = -1;

ReliefMap::ReliefMap(std::span<const float> heights, int size) : heights_(heights), size_(size) {
    if (size < 1 || heights.size() < std::size_t(size) * std::size_t(size))
        throw ArgumentError("A relief map needs as many rows as columns, each full.");
}

float ReliefMap::At(const Vector2& uv) const {
    // With a size of 4, a coordinate of 0.4 gives 1.6 and so pixel 2, while 1 gives 4, which is
    // clamped to 3.
    auto pixel = [this](float coordinate) { return std::size_t(std::clamp(Mathf::RoundToInt(float(size_) * coordinate), 0, size_ - 1)); };
    return heights_[pixel(uv.y) * std::size_t(size_) + pixel(uv.x)];
}

// `groupOf_` takes its size from the member `vertices_`, which is declared before it and so
// already filled; the parameter has been moved from.
ReliefMesh::ReliefMesh(std::vector<Vector3> vertices, std::vector<Vector2> uvs, std::span<const std::int32_t> triangles,
                       std::vector<Group> seamGroups)
    : vertices_(std::move(vertices)), uvs_(std::move(uvs)), groupOf_(vertices_.size(), None) {
    if (uvs_.size() != vertices_.size()) throw ArgumentError("A relief mesh needs a texture coordinate for each vertex.");
    // One or two indices left over at the end are ignored.
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        Triangle triangle{triangles[i], triangles[i + 1], triangles[i + 2]};
        for (auto vertex : triangle)
            if (vertex < 0 || std::size_t(vertex) >= vertices_.size()) throw IndexError("A triangle's vertex index is out of range.");
        triangles_.push_back(triangle);
    }
    for (auto& group : seamGroups) AddSeamGroup(std::move(group));
}

void ReliefMesh::AddSeamGroup(Group group) {
    for (auto vertex : group) {
        if (vertex < 0 || std::size_t(vertex) >= vertices_.size()) throw IndexError("A seam's vertex index is out of range.");
        auto& own = groupOf_[std::size_t(vertex)];
        if (own != None) throw ArgumentError("A vertex can't be in two seam groups.");
        // The index that the group gets from the `push_back` below. Because it is set at once, a
        // vertex listed twice in the same group throws too.
        own = std::int32_t(seamGroups_.size());
    }
    seamGroups_.push_back(std::move(group));
}

const std::vector<Vector3>& ReliefMesh::Normals() {
    if (normalsValid_) return normals_;
    normals_.assign(vertices_.size(), {});
    for (auto& [a, b, c] : triangles_) {
        auto& corner = vertices_[std::size_t(a)];
        auto normal = Vector3::Cross(vertices_[std::size_t(b)] - corner, vertices_[std::size_t(c)] - corner).Normalized();
        for (auto vertex : {a, b, c}) normals_[std::size_t(vertex)] += normal;
    }
    for (auto& normal : normals_) normal = normal.Normalized();
    normalsValid_ = true;
    return normals_;
}

void ReliefMesh::Displace(const ReliefMap& map, const Amounts& amounts) {
    constexpr float Neutral = 0.5f;
    constexpr float LeastDifference = 0.01f;
    auto& normals = Normals();
    auto moved = false;
    for (std::size_t i = 0; i < vertices_.size(); ++i) {
        auto difference = map.At(uvs_[i]) - Neutral;
        if (std::abs(difference) < LeastDifference) continue;
        // A height of 0.75 moves the vertex by half of `bright`, a height of 0 by the whole of
        // `dark`. The difference counts without its sign, so a positive `dark` raises the surface
        // too, and a negative one lowers it.
        vertices_[i] += normals[i] * (2 * std::abs(difference) * (difference < 0 ? amounts.dark : amounts.bright));
        moved = true;
    }
    if (moved && amounts.smoothing > 0) Smooth(amounts.smoothing);
}

void ReliefMesh::Smooth(float amount, const std::vector<bool>* mask) {
    if (mask && mask->size() != vertices_.size()) throw ArgumentError("A mask needs an entry for each vertex.");
    amount = Mathf::Clamp01(amount);
    if (Mathf::Approximately(amount, 0)) return;

    IndexLists neighbours(vertices_.size());
    // An inner edge comes up once for each of its triangles; `AddOnce` keeps such a neighbour from
    // counting double. The two sides of a seam have separate vertices, so smoothing can move them
    // apart.
    for (auto& [a, b, c] : triangles_)
        for (auto [from, to] : {std::pair(a, b), {b, a}, {a, c}, {c, a}, {b, c}, {c, b}}) neighbours.AddOnce(from, to);

    // Means are read from the old positions and written to a copy, so the order of the vertices
    // doesn't matter.
    auto smoothed = vertices_;
    for (std::size_t i = 0; i < vertices_.size(); ++i) {
        if (mask && !(*mask)[i]) continue;
        auto around = neighbours[std::int32_t(i)];
        // The vertex itself counts, so one without neighbours stays put. At height 4 with three
        // neighbours at 0 the mean is 1, and an amount of 0.5 leads to 2.5.
        auto sum = vertices_[i];
        for (auto neighbour : around) sum += vertices_[std::size_t(neighbour)];
        smoothed[i] = Vector3::Lerp(vertices_[i], sum / float(around.size() + 1), amount);
    }
    vertices_ = std::move(smoothed);
    normalsValid_ = false;
}

/// Splits edges in the middle, and triangles along the split edges.
class ReliefMesh::Subdivision {
public:
    explicit Subdivision(ReliefMesh& mesh) : mesh_(mesh), groupCount_(std::int32_t(mesh.seamGroups_.size())) {}

    using Midpoints = std::array<std::int32_t, 3>;   ///< of the edges AB, BC and CA; `None` for one that stays whole

    Midpoints SplitEdges(const Triangle& triangle) {
        Midpoints midpoints;
        for (std::size_t i = 0; i < 3; ++i) midpoints[i] = Split(triangle[i], triangle[(i + 1) % 3]);
        return midpoints;
    }
    /// Returns the midpoints that the neighbours have made, also those beyond a seam.
    Midpoints FollowNeighbours(const Triangle& triangle) {
        // This must run after the chosen triangles are split, as it finds just the midpoints made
        // by then. Beyond a seam the same edge has other vertex indices, so it is looked up by
        // place, and `Split` adds a vertex for this side.
        Midpoints midpoints;
        for (std::size_t i = 0; i < 3; ++i) {
            auto a = triangle[i], b = triangle[(i + 1) % 3];
            auto isSplit = midpoints_.ContainsKey(Key(a, b)) || (TouchesSeam(a, b) && seamMidpoints_.ContainsKey(PlaceKey(a, b)));
            midpoints[i] = isSplit ? Split(a, b) : None;
        }
        return midpoints;
    }

    /// Replaces the triangle by the parts that the midpoints cut it into, and appends all but one of them.
    void Cut(std::size_t index, const Midpoints& middle) {
        // A copy, because `Append` may reallocate the list.
        auto corners = mesh_.triangles_[index];
        auto count = std::ranges::count_if(middle, [](auto vertex) { return vertex != None; });
        if (count == 0) return;
        if (count == 3) {
            // A part is a corner with the midpoints after and before it, such as A, AB, CA, which
            // keeps the winding. The midpoints themselves form the fourth.
            for (std::size_t i = 0; i < 3; ++i) Append({corners[i], middle[i], middle[(i + 2) % 3]});
            mesh_.triangles_[index] = middle;
            return;
        }
        // turned so that the edge before the first corner is whole, and the one after it is not
        std::size_t first = 0;
        while (middle[first] == None || middle[(first + 2) % 3] != None) ++first;
        // If BC alone is whole, `first` ends at 2: a is C, b is A and c is B.
        auto a = corners[first], b = corners[(first + 1) % 3], c = corners[(first + 2) % 3];
        auto ab = middle[first], bc = middle[(first + 1) % 3];
        if (count == 1) Append({ab, b, c});
        else {
            // Corner b is cut off, and the four-sided rest is divided from a to bc.
            Append({ab, b, bc});
            Append({ab, bc, a});
        }
        mesh_.triangles_[index] = count == 1 ? Triangle{a, ab, c} : Triangle{a, bc, c};
    }

    /// Joins the new vertices that lie at the same place on different sides of a seam.
    void AddSeamGroups() {
        for (auto [key, vertices] : seamMidpoints_)
            if (vertices.size() > 1) mesh_.AddSeamGroup(vertices);
    }

private:
    // Sorting the ends gives both directions of an edge one key: (7, 3) and (3, 7) have 3 in the
    // upper half and 7 in the lower.
    static std::uint64_t Key(std::int32_t a, std::int32_t b) { return std::uint64_t(std::min(a, b)) << 32 | std::uint32_t(std::max(a, b)); }
    std::int32_t GroupOf(std::int32_t vertex) const { return mesh_.groupOf_[std::size_t(vertex)]; }
    /// Only such an edge can lie at the same place as another. One end may be where the seam stops.
    bool TouchesSeam(std::int32_t a, std::int32_t b) const { return GroupOf(a) != None || GroupOf(b) != None; }
    /// The same number for all vertices at one place.
    std::int32_t PlaceOf(std::int32_t vertex) const { return GroupOf(vertex) != None ? GroupOf(vertex) : groupCount_ + vertex; }
    // Groups are numbered below `groupCount_` and other vertices from it upwards, so the two can't
    // collide. With two groups, ungrouped vertex 5 has place 7.
    std::uint64_t PlaceKey(std::int32_t a, std::int32_t b) const { return Key(PlaceOf(a), PlaceOf(b)); }

    // Triangles that share an edge get the same midpoint, so no crack opens between them.
    std::int32_t Split(std::int32_t a, std::int32_t b) {
        if (auto known = midpoints_.TryGetValue(Key(a, b))) return *known;
        auto added = std::int32_t(mesh_.vertices_.size());
        mesh_.vertices_.push_back((mesh_.vertices_[std::size_t(a)] + mesh_.vertices_[std::size_t(b)]) / 2);
        mesh_.uvs_.push_back((mesh_.uvs_[std::size_t(a)] + mesh_.uvs_[std::size_t(b)]) / 2);
        mesh_.groupOf_.push_back(None);
        if (TouchesSeam(a, b)) seamMidpoints_.GetOrAdd(PlaceKey(a, b)).push_back(added);
        return midpoints_.Add(Key(a, b), added);
    }
    void Append(const Triangle& triangle) { mesh_.triangles_.push_back(triangle); }

    ReliefMesh& mesh_;
    const std::int32_t groupCount_;                ///< without the groups that are being added
    Map<std::uint64_t, std::int32_t> midpoints_;   ///< by edge
    Map<std::uint64_t, Group> seamMidpoints_;      ///< by the places of an edge's ends
};

void ReliefMesh::SubdivideWhere(const ReliefMap& map, float threshold) {
    constexpr float LeastThreshold = 0.01f;
    threshold = std::max(threshold, LeastThreshold);

    // Cutting appends parts behind this count, so the loops below visit the original triangles and
    // not the new parts.
    auto count = triangles_.size();
    std::vector<std::size_t> chosen;
    std::vector<bool> isChosen(count);
    auto chooseWhere = [&](auto hasDetail) {
        for (std::size_t i = 0; i < count; ++i) {
            if (isChosen[i] || std::ranges::none_of(triangles_[i], hasDetail)) continue;
            isChosen[i] = true;
            chosen.push_back(i);
        }
    };
    chooseWhere([&](std::int32_t vertex) { return map.At(uvs_[std::size_t(vertex)]) > threshold; });
    if (chosen.empty()) return;

    // the other side of each seam that they touch
    std::vector<bool> touched(seamGroups_.size());
    for (auto i : chosen)
        for (auto vertex : triangles_[i])
            if (auto group = groupOf_[std::size_t(vertex)]; group != None) touched[std::size_t(group)] = true;
    // `touched` isn't updated for the triangles chosen here, so the choice spreads across a seam
    // once and no further.
    chooseWhere([&](std::int32_t vertex) {
        auto group = groupOf_[std::size_t(vertex)];
        return group != None && touched[std::size_t(group)];
    });

    Subdivision subdivision(*this);
    for (auto i : chosen) subdivision.Cut(i, subdivision.SplitEdges(triangles_[i]));
    for (std::size_t i = 0; i < count; ++i)
        if (!isChosen[i]) subdivision.Cut(i, subdivision.FollowNeighbours(triangles_[i]));
    subdivision.AddSeamGroups();
    normalsValid_ = false;
}

void ReliefMesh::JoinSeams() {
    // The normals are brought up to date before positions change. They stay marked valid, so
    // `ToMesh` exports the joined normals and not separate ones for the sides.
    Normals();
    for (auto& group : seamGroups_) {
        if (group.empty()) continue;
        Vector3 position, normal;
        for (auto vertex : group) {
            position += vertices_[std::size_t(vertex)];
            normal += normals_[std::size_t(vertex)];
        }
        for (auto vertex : group) {
            vertices_[std::size_t(vertex)] = position / float(group.size());
            normals_[std::size_t(vertex)] = normal.Normalized();
        }
    }
}

Ref<Mesh> ReliefMesh::ToMesh() {
    JoinSeams();
    std::vector<std::int32_t> indices;
    for (auto& triangle : triangles_) indices.insert(indices.end(), triangle.begin(), triangle.end());
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices_);
    mesh->SetUVs(0, std::span<const Vector2>(uvs_));
    mesh->SetNormals(normals_);
    mesh->SetTriangles(indices);
    return mesh;
}

}
