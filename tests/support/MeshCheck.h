#pragma once
#include "engine/assets/Mesh.h"
#include <gtest/gtest.h>
#include <map>
#include <numeric>
#include <set>

/// Checks of generated meshes, for `EXPECT_TRUE(MeshCheck::IsSound(mesh))`. A failure says where the fault is.
namespace engine::MeshCheck {

/// An edge of a triangle, in the triangle's order.
struct Edge {
    Vector3 from;
    Vector3 to;
};

inline std::string Text(const Vector3& point) {
    return (testing::Message() << "(" << point.x << ", " << point.y << ", " << point.z << ")").GetString();
}
inline void PrintTo(const Edge& edge, std::ostream* out) { *out << Text(edge.from) << " to " << Text(edge.to); }

/// Gives positions within the tolerance of each other the same number.
class Welder {
public:
    explicit Welder(float tolerance) : tolerance_(tolerance) {}

    int NumberOf(const Vector3& position) {
        for (auto near = byX_.lower_bound(position.x - tolerance_); near != byX_.end() && near->first <= position.x + tolerance_; ++near)
            if (Vector3::Distance(PositionOf(near->second), position) <= tolerance_) return near->second;
        byX_.emplace(position.x, int(positions_.size()));
        positions_.push_back(position);
        return int(positions_.size()) - 1;
    }
    const Vector3& PositionOf(int number) const { return positions_[std::size_t(number)]; }

    /// Returns the mesh's triangles over welded positions, each from its lowest number on, without those that collapse.
    std::vector<std::array<int, 3>> Triangles(const Mesh& mesh, const Vector3& scale = Vector3::one) {
        std::vector<int> numbers;
        for (auto& position : mesh.Vertices()) numbers.push_back(NumberOf(Vector3::Scale(position, scale)));
        std::vector<std::array<int, 3>> triangles;
        auto indices = mesh.Triangles();
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
            auto corner = [&](std::size_t offset) { return numbers.at(std::size_t(indices[i + offset])); };
            std::array corners{corner(0), corner(1), corner(2)};
            std::rotate(corners.begin(), std::ranges::min_element(corners), corners.end());
            if (corners[0] != corners[1] && corners[1] != corners[2] && corners[2] != corners[0]) triangles.push_back(corners);
        }
        return triangles;
    }

private:
    float tolerance_;
    std::multimap<float, int> byX_;
    std::vector<Vector3> positions_;
};

/// Suits a fish of size 100, whose mesh is in design units.
inline constexpr float DefaultTolerance = 0.001f;

/// Whether the mesh has triangles, every index is in range, and every number of its channels and blend shapes is finite.
inline testing::AssertionResult IsSound(const Mesh& mesh) {
    auto indices = mesh.Triangles();
    if (indices.empty()) return testing::AssertionFailure() << "There are no triangles.";
    for (int index : indices)
        if (index < 0 || index >= mesh.VertexCount()) return testing::AssertionFailure() << "There is no vertex " << index;

    std::string faults;
    auto check = [&](const std::string& name, const auto& channel, auto sumOf) {
        auto found = std::ranges::find_if(channel, [&](auto& value) { return !std::isfinite(sumOf(value)); });
        if (found == channel.end()) return;
        auto index = std::size_t(found - channel.begin());
        faults += name + " of vertex " + std::to_string(index) + " at " + Text(mesh.Vertices()[index]) + " is not finite. ";
    };
    auto sum = [](auto& vector) { return vector.Sum(); };
    check("The position", mesh.Vertices(), sum);
    check("The normal", mesh.Normals(), sum);
    check("The tangent", mesh.Tangents(), sum);
    for (int channel = 0; channel < Mesh::UVChannels; ++channel) check("UV " + std::to_string(channel), mesh.UVs(channel), sum);
    check("A bone weight", mesh.BoneWeights(),
          [](auto& bones) { return std::accumulate(bones.weights.begin(), bones.weights.end(), 0.0f); });
    for (auto& shape : mesh.BlendShapes())
        for (auto& frame : shape.frames) check("The delta in " + shape.name, frame.vertices, sum);
    return faults.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << faults;
}

/// Returns the edges that, after welding by position, more triangles run along than against.
/// They border a hole, or a triangle that faces the wrong way.
inline std::vector<Edge> OpenEdges(const Mesh& mesh, float tolerance = DefaultTolerance) {
    Welder welder(tolerance);
    std::map<std::pair<int, int>, int> surplus;
    for (auto& corners : welder.Triangles(mesh))
        for (std::size_t i = 0; i < 3; ++i) {
            ++surplus[{corners[i], corners[(i + 1) % 3]}];
            --surplus[{corners[(i + 1) % 3], corners[i]}];
        }
    std::vector<Edge> open;
    for (auto& [ends, count] : surplus)
        if (count > 0) open.push_back({welder.PositionOf(ends.first), welder.PositionOf(ends.second)});
    return open;
}

/// Whether every triangle has its mirror image in the plane z = 0, facing the mirrored way.
inline testing::AssertionResult MirrorsItself(const Mesh& mesh, float tolerance = DefaultTolerance) {
    Welder welder(tolerance);
    auto triangles = welder.Triangles(mesh);
    std::set present(triangles.begin(), triangles.end());
    for (auto& [a, b, c] : welder.Triangles(mesh, {1, 1, -1}))
        if (!present.contains({a, c, b})) return testing::AssertionFailure() << "A triangle is missing at " << Text(welder.PositionOf(a));
    return testing::AssertionSuccess();
}

}
