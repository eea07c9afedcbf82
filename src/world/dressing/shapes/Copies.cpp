/*
 * Fills a batch with copies of ready meshes, at most one for each scatter point. ScatterCopies
 * draws colour, rotation, size and source, then drops the copy if it hits a solid or claimed room;
 * AddCopy writes the vertices of those that remain. The ground's collider is off for the whole run
 * and comes back on when the function is left.
 */
#include "engine/physics/Collider.h"
#include "world/dressing/shapes/ScatterShapes.h"

namespace game {

using namespace engine;

namespace {

/// A tumbled piece above this size blocks others and gets a collider.
constexpr float LargePiece = 2;

/// Keeps a collider out of all queries while it exists.
class DisabledCollider {
public:
    // Holds only a collider that was enabled, so one that was off before stays off afterwards.
    explicit DisabledCollider(const Ref<Collider>& collider) : collider_(collider && collider->IsEnabled() ? collider : nullptr) {
        if (collider_) collider_->SetEnabled(false);
    }
    // A copy would switch the collider on again as soon as the first of the two dies.
    DisabledCollider(const DisabledCollider&) = delete;
    DisabledCollider& operator=(const DisabledCollider&) = delete;
    ~DisabledCollider() {
        if (collider_) collider_->SetEnabled(true);
    }

private:
    const Ref<Collider> collider_;
};

struct Copy {
    const Mesh& source;
    Vector3 position;
    Quaternion rotation;
    float size;
    Color colour;
};

Quaternion DrawRotation(const CopyFacts& facts, const Vector3& normal, SeededRandom& random) {
    auto degrees = [&] { return float(random.Range(0, 360)); };
    if (facts.tumbles) return Quaternion::Euler(Vector3{degrees(), degrees(), degrees()});
    // The spin about the mesh's own axis is applied first, and the tilt onto the normal after it.
    return Quaternion::FromToRotation(Vector3::up, normal) * Quaternion::Euler(0, float(random.Range(-3600, 3600)), 0);
}

bool HitsSolid(const ScatterBatch& batch, const CopyFacts& facts, const Copy& copy) {
    auto& [centre, extents] = copy.source.bounds;
    auto radius = std::min({extents.x, extents.y, extents.z});
    // Keeps the sphere clear of the mesh's origin. With extents (1, 2, 1) and centre (0, 2, 0) the
    // radius is 1; a mesh centred on its origin gets 0.
    if (!facts.minExtentOnly) radius = std::min(radius, 0.5f * centre.Magnitude());
    if (batch.HitsSolid(copy.position + copy.rotation * centre * copy.size, radius * copy.size)) return true;
    // Tests slightly more than the spot that ScatterCopies would add for this piece, whose radius
    // is spacing times size.
    return facts.tumbles && copy.size > LargePiece && batch.HitsSolid(copy.position, 1.1f * (facts.spacing * copy.size));
}

void AddCopy(ScatterBatch& batch, const CopyFacts& facts, const Copy& copy, const Vector3& root, SeededRandom& random) {
    auto stretch = [&] { return float(random.Range(90, 111)) * 0.01f * copy.size; };
    Vector3 scale{stretch(), stretch(), stretch()};
    if (facts.flattened) scale.y *= float(random.Range(66, 100)) * 0.01f;
    auto toWorld = Matrix4x4::TRS(copy.position, copy.rotation, scale);

    auto& source = copy.source;
    batch.BeginPiece(source.Triangles(0));
    // One phase for the whole copy; each vertex strays from it by at most 20 degrees, so the copy
    // keeps together.
    auto phase = random.Range(0, 360);
    for (std::size_t index = 0; index < source.Vertices().size(); ++index) {
        auto& vertex = source.Vertices()[index];
        auto normal = source.Normals().at(index);
        if (facts.bendsNormals) normal = (Vector3::up + normal).Normalized();
        Vector4 uv(Vector2(source.UVs(0).at(index)));
        if (!facts.tumbles) {
            uv.z = float(random.Range(-20, 20) + phase) * Mathf::Deg2Rad;
            // The height above the mesh's origin, before scaling. Parts below it count as 0.
            uv.w = std::max(vertex.y, 0.0f);
        }
        batch.positions.push_back(toWorld.MultiplyPoint3x4(vertex));
        batch.normals.push_back(toWorld.MultiplyVector(normal).Normalized());
        batch.uvs[0].push_back(uv);
        batch.uvs[1].emplace_back(root);
        batch.colours.push_back(copy.colour);
    }
}

}

void ScatterCopies(ScatterBatch& batch, const CopyFacts& facts, const ScatterMeshSet& sources) {
    // Also keeps the modulo below from dividing by zero.
    if (sources.empty()) return;
    // The pieces may sink into the ground.
    DisabledCollider ground(batch.GroundCollider());
    auto sourceCount = int(sources.size());
    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        // Leaves out ground that is steeper than 60 degrees.
        if (facts.uprightOnly && point.normal.y < 0.5f) return;
        // The order of the draws belongs to the result: moving one gives different pieces for the
        // same seed.
        auto colour = batch.DrawColour(random);
        auto rotation = DrawRotation(facts, point.normal, random);
        auto position = facts.flattened ? point.position + point.normal * point.scale * 0.15f : point.position;
        auto size = float(random.Range(70, 120)) * 0.01f * point.scale;
        // The range is a multiple of the count, so no source is favoured. With 3 sources the draw
        // is below 381, and 200 picks source 2.
        Copy copy{*sources[std::size_t(random.Next(sourceCount * 127) % sourceCount)], position, rotation, size, colour};

        if (facts.avoidsSolids && HitsSolid(batch, facts, copy)) return;
        if (facts.tumbles) {
            if (batch.IsClaimed(position, 0.5f * size)) return;
            // Comes after the tests, so a refused piece takes no room from later ones.
            batch.Claim(position, 0.5f * size);
            if (size > LargePiece) batch.AddSpot(position, facts.spacing * size);
        }
        AddCopy(batch, facts, copy, point.position, random);
    });
}

}
