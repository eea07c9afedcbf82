#pragma once
#include "core/values/SeededRandom.h"
#include "engine/assets/Mesh.h"
#include "engine/physics/PhysicsScene.h"
#include "models/scatter/ScatterSet.h"
#include <climits>

namespace game {

class InterestPoint;
class SceneHost;

/// Where pieces are wanted, and for whom.
struct ScatterRequest {
    std::span<const ScatterInstance> points;   ///< in the world
    SceneHost& host;
    Ref<engine::Object> owner = {};   ///< of the room that the pieces take in the host
    /// No further point is taken once the mesh has this many vertices.
    int vertexLimit = INT_MAX;
};

/// The pieces that found room.
struct ScatterResult {
    Ref<engine::Mesh> mesh;   ///< in the world's space; empty without pieces
    int count = 0;
    std::vector<engine::SphereVolume> spots;   ///< the large rigid pieces
    std::vector<Ref<InterestPoint>> markers;   ///< already registered with the host
};

namespace PositionHash {
/// Returns the generator of all that is random about one piece. The same place and seed give the same piece.
SeededRandom Seed(const ScatterInstance& instance);
}

/// One mesh of pieces while it is built: the tests for room, and the channels. A channel is left empty or filled for every vertex.
class ScatterBatch {
public:
    using Vector3 = engine::Vector3;

    ScatterBatch(const ScatterRequest& request, const engine::Color& firstColour, const engine::Color& secondColour);

    /// Calls `place(point, random)` for the points in their order, until the vertex limit is reached.
    template <class Place> void ForEachPoint(Place place) {
        for (auto& point : request_.points) {
            if (VertexCount() >= request_.vertexLimit) return;
            auto random = PositionHash::Seed(point);
            place(point, random);
        }
    }
    std::span<const ScatterInstance> Points() const { return request_.points; }
    std::size_t IndexOf(const ScatterInstance& point) const { return std::size_t(&point - request_.points.data()); }
    const engine::Color& FirstColour() const { return firstColour_; }
    /// Makes one draw.
    engine::Color DrawColour(SeededRandom& random) const { return engine::Color::Lerp(firstColour_, secondColour_, random.NextFloat01()); }

    // Room.
    bool HitsSolid(const Vector3& centre, float radius) const;
    bool HitsSolid(const engine::BoxVolume& box) const;
    /// Returns the way to a place on the ground beside the point; zero when the point isn't on the ground, or the place isn't in the host.
    Vector3 AlongGround(const ScatterInstance& point, const engine::Vector2& step) const;
    /// Whether an earlier piece has claimed some of this room.
    bool IsClaimed(const Vector3& centre, float radius) const;
    void Claim(const Vector3& centre, float radius);
    /// Empty when the host has no ground, or it isn't built.
    const Ref<engine::Collider>& GroundCollider() const { return groundCollider_; }

    // Output.
    int VertexCount() const { return int(positions.size()); }
    /// Counts a piece and adds its triangles, whose indices start at the next vertex.
    void BeginPiece(std::span<const std::int32_t> pieceTriangles);
    /// Adds the triangles with which cameras draw the piece from afar. Either all pieces have them or none.
    void AddDistantTriangles(std::span<const std::int32_t> pieceTriangles);
    /// How far these are off the piece, as a fraction of its size.
    float distantError = 0;
    /// The bounds grow by the largest size given here, since the shader unfolds and moves the pieces.
    void NoteSize(float size) { largestSize_ = std::max(largestSize_, size); }
    void AddSpot(const Vector3& centre, float radius) { result_.spots.push_back({centre, radius}); }
    /// Marks a place that fish swim up to.
    void AddMarker(const Vector3& centre, float radius);
    ScatterResult Finish();

    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    std::vector<engine::Color> colours;
    std::array<std::vector<engine::Vector4>, 4> uvs;
    bool needsTangents = false;

private:
    const ScatterRequest& request_;
    const engine::Color firstColour_;
    const engine::Color secondColour_;
    const engine::QueryFilter solids_;
    const Ref<engine::Collider> groundCollider_;
    std::vector<std::int32_t> triangles_;
    std::vector<std::int32_t> distantTriangles_;
    float largestSize_ = 0;
    ScatterResult result_;
};

}
