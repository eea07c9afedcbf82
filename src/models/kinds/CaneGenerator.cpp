/*
 * Builds a jointed stalk in two stages. The constructor draws a base radius and a list of
 * segments; from these GetMesh sweeps rings of vertices into a tube and closes its ends, and
 * GetColliderMeshes spans prisms between the segments. GetMesh also stores the offset that centres
 * the tube, so it has to run first for the prisms to line up with it.
 */
#include "models/kinds/CaneGenerator.h"
#include "models/mesh/PrismMesh.h"

namespace game {

using namespace engine;

namespace {

constexpr float RadiiPerSegment = 6;
constexpr float RingStep = 0.2f;   ///< as a fraction of a segment
constexpr float CapDepth = 0.25f;
constexpr float CapTextureHeight = 0.05f;
constexpr int ColliderSides = 6;

/// `waist` is the fraction of the radius that is missing at the segment's middle.
float RadiusAt(float fraction, float radius, float waist) { return (1 - std::sin(fraction * Mathf::PI) * waist) * radius; }

}

/// The render mesh while it is being built.
struct CaneGenerator::Tube {
    int sides;
    float firstU;
    // One point more than there are sides, so that the ring's first and last vertices can differ
    // in u at the seam. It is built from sides, which must stay declared before it.
    std::vector<Vector3> unitRing = UnitRing(sides, sides + 1);
    std::vector<Vector3> vertices{};
    std::vector<Vector3> uvs{};
    std::vector<std::int32_t> triangles{};

    int Count() const { return int(vertices.size()); }

    // With 6 sides a ring has 7 vertices. The second ring's second vertex is number 8 and lies
    // above number 1, so it adds the triangles 7, 0, 1 and 7, 1, 8. The first ring has nothing
    // below it to join.
    void AddRing(const Vector3& centre, const Quaternion& rotation, float radius, float v) {
        bool isFirst = vertices.empty();
        for (int i = 0; i <= sides; ++i) {
            auto k = Count();
            auto below = k - sides - 1;
            if (!isFirst && i > 0) triangles.insert(triangles.end(), {k - 1, below - 1, below, k - 1, below, k});
            vertices.push_back(rotation * (unitRing[std::size_t(i)] * radius) + centre);
            uvs.emplace_back(float(i) / float(sides) * 0.5f + firstU, v, 1);
        }
    }

    /// Returns the offset that was added.
    Vector3 Centre() {
        auto min = vertices.front();
        auto max = min;
        for (auto& vertex : vertices) {
            min = Vector3::Min(min, vertex);
            max = Vector3::Max(max, vertex);
        }
        auto offset = -(min + max) / 2;
        for (auto& vertex : vertices) vertex += offset;
        return offset;
    }

    /// Closes the ring that runs from `firstVertex` by `step`. The cap has vertices of its own, so that its edge is sharp.
    void AddCap(int firstVertex, int step, const Vector3& centre, float centreShiftV) {
        for (int j = 0; j <= sides; ++j) {
            auto k = Count();
            if (j > 0) triangles.insert(triangles.end(), {k - 1, k, k - 2, k - 1, k + 1, k});
            auto rim = std::size_t(firstVertex + j * step);
            vertices.insert(vertices.end(), {vertices[rim], centre});
            uvs.insert(uvs.end(), {uvs[rim], uvs[rim] + Vector3(0, centreShiftV)});
        }
    }
};

CaneGenerator::CaneGenerator(const GeneratorInput& input, TextureHalf half)
    : ProceduralGenerator(input), half_(half), baseRadius_(RandomRange(0.8f, 1.5f)) {
    GrowSegments();
    mass_ = baseRadius_ * baseRadius_ * (Scale() * Mathf::PI) * 1.2f;
    size_ = {2 * baseRadius_, Scale(), 2 * baseRadius_};
    textures_ = {Asset().firstLayer.colours, Asset().firstLayer.normals};
}

CaneGenerator::TubeSegment CaneGenerator::NewSegment() {
    return {.length = RadiiPerSegment * baseRadius_ * RandomRange(0.9f, 1.1f),
            .radius = baseRadius_ * RandomRange(0.95f, 1.05f),
            .direction = Vector3{RandomRange(-0.05f, 0.05f), 1, RandomRange(-0.05f, 0.05f)}.Normalized(),
            .start = 0,
            .end = 1};
}

void CaneGenerator::GrowSegments() {
    auto first = NewSegment();
    first.start = RandomRange(0.2f, 1);
    first.length *= 1 - first.start;
    segments_ = {first};
    auto total = first.length;
    while (total < Scale()) total += segments_.emplace_back(NewSegment()).length;

    auto& last = segments_.back();
    // Cuts off what the summed lengths exceed the scale by. With a scale of 20, a total of 21 and
    // a last length of 6, the end is (20 - 15) / 6, about 0.83.
    last.end = (Scale() - (total - last.length)) / last.length;
    if (segments_.size() == 1) {
        // The first segment begins part of the way up, so its end counts from there; otherwise it could lie below its start.
        last.end = Mathf::Lerp(last.start, 1, last.end);
        // Undoes the shortening by the start. A start of 0.5, a length of 3 and a scale of 2 give
        // the end 0.83 and the length 6, and 6 * (0.83 - 0.5) is 2 again. A lone segment is at
        // least as long as the scale, so its start is below 1 and the divisor is not zero.
        last.length /= 1 - last.start;
    }
    segments_.push_back({.radius = baseRadius_ * RandomRange(0.95f, 1.05f)});
}

Vector3 CaneGenerator::AddRings(Tube& tube) {
    auto row = float(random_.Next(TextureRows));
    // A whole segment takes one row of the texture. Row 2 and a start of 0.5 give 2.5 / 6 - 0.005,
    // about 0.412.
    auto v = (row + segments_.front().start) * (1.0f / TextureRows) - JointOffset;
    Vector3 centre;
    for (auto& segment : segments_) {
        auto rotation = Quaternion::FromToRotation(Vector3::up, segment.direction);
        auto waist = RandomRange(0.05f, 0.15f);
        auto fraction = segment.start;
        do {
            tube.AddRing(centre, rotation, RadiusAt(fraction, segment.radius, waist), v);
            // Shortens the final step to stop at the segment's end. No ring is added there, as the
            // next segment begins with one at the same place. The closing entry, with start and
            // end both 0, adds just one ring.
            auto step = std::min(segment.end - fraction, RingStep);
            centre += segment.direction * segment.length * step;
            fraction += step;
            v += step / TextureRows;
        } while (fraction < segment.end && !Mathf::Approximately(fraction, segment.end));
    }
    return centre;
}

Ref<Mesh> CaneGenerator::GetMesh() {
    Tube tube{.sides = std::max(2, Mathf::RoundToInt(baseRadius_ * (2 * Mathf::PI) * 2)), .firstU = half_ == TextureHalf::Left ? 0 : 0.5f};
    auto top = AddRings(tube);
    // Has to come before the caps, which copy rim vertices that are already shifted; the caps'
    // centres get the same offset separately.
    centringOffset_ = tube.Centre();
    auto lastVertex = tube.Count() - 1;
    tube.AddCap(0, 1, centringOffset_ + Vector3::up * CapDepth, -CapTextureHeight);
    tube.AddCap(lastVertex, -1, top + centringOffset_ - Vector3::up * CapDepth, CapTextureHeight);

    auto mesh = New<Mesh>();
    mesh->SetVertices(tube.vertices);
    mesh->SetUVs(0, tube.uvs);
    mesh->SetTriangles(tube.triangles);
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    return mesh;
}

std::vector<Ref<Mesh>> CaneGenerator::GetColliderMeshes() {
    std::vector<Ref<Mesh>> prisms;
    std::vector<Vector3> previousRing;
    Vector3 centre;
    for (auto& segment : segments_) {
        auto rotation = Quaternion::FromToRotation(Vector3::up, segment.direction);
        auto radius = RadiusAt(segment.start, segment.radius, RandomRange(0.05f, 0.15f));
        auto ring = UnitRing(ColliderSides, ColliderSides);
        for (auto& point : ring) point = rotation * (point * radius) + centre + centringOffset_;
        // The first ring has no partner yet, so there is one prism fewer than entries, and the
        // closing entry gives the last prism its upper ring.
        if (!previousRing.empty()) prisms.push_back(BuildPrismMesh(previousRing, ring));
        previousRing = std::move(ring);
        centre += segment.direction * segment.length * (segment.end - segment.start);
    }
    return prisms;
}

}
