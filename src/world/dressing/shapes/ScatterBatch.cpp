/*
 * Gathers many small pieces into one mesh and answers whether a piece has room. A shaper such as
 * `BuildStrands` walks the points, tests for room, begins a piece and then appends its vertices to
 * the public channels; `Finish` turns it all into a mesh. Claims go to the host rather than the
 * batch, so they outlast it and also bind later batches on the same host.
 */
#include "world/dressing/shapes/ScatterBatch.h"
#include "engine/assets/MeshLevels.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

SeededRandom PositionHash::Seed(const ScatterInstance& instance) {
    auto& place = instance.position;
    // The place is mixed into the seed, so points that share a seed still draw differently.
    // Changing a factor would reshape the pieces of each saved point.
    return SeededRandom(instance.seed + Mathf::RoundToInt((place.y * 976321 + place.x * 1237534) + place.z * 345834));
}

ScatterBatch::ScatterBatch(const ScatterRequest& request, const Color& firstColour, const Color& secondColour)
    : request_(request),
      firstColour_(firstColour),
      secondColour_(secondColour),
      solids_{request.host.GetWorld().Layers().SolidMask(), QueryTriggerInteraction::Ignore},
      groundCollider_(Alive(request.host.GetGround()) ? request.host.GetGround()->GetFirstItemIfReady() : nullptr) {}

bool ScatterBatch::HitsSolid(const Vector3& centre, float radius) const { return Physics::CheckSphere({centre, radius}, solids_); }

bool ScatterBatch::HitsSolid(const BoxVolume& box) const { return Physics::CheckBox(box, solids_); }

Vector3 ScatterBatch::AlongGround(const ScatterInstance& point, const Vector2& step) const {
    constexpr float Tolerance = 0.3f;   // the anchors lie on triangles, and the heights between cells
    if (!groundCollider_) return Vector3::zero;
    auto& from = point.position;
    auto volume = request_.host.GetVolumeBounds();
    auto heightAt = [&](float x, float z) { return request_.host.GetGround()->SampleWorldHeight(x, z, volume); };
    auto height = heightAt(from.x, from.z);
    Vector3 way(step.x, heightAt(from.x + step.x, from.z + step.y) - height, step.y);
    auto isInside = std::abs(from.x + step.x - volume.center.x) < volume.extents.x - Tolerance &&
                    std::abs(from.z + step.y - volume.center.z) < volume.extents.z - Tolerance;
    // A point counts as standing on the ground only within 0.3 of the height sampled there. One at
    // height 2 over ground at 0.5 gets zero, so its strands aren't shifted.
    return isInside && std::abs(height - from.y) < Tolerance ? way : Vector3::zero;
}

bool ScatterBatch::IsClaimed(const Vector3& centre, float radius) const {
    return request_.host.Contents().DressingSpheres().OverlapsPoint(centre, radius);
}

void ScatterBatch::Claim(const Vector3& centre, float radius) {
    request_.host.Contents().DressingSpheres().Add(centre, radius, request_.owner);
}

void ScatterBatch::BeginPiece(std::span<const std::int32_t> pieceTriangles) {
    ++result_.count;
    // Indices count from the piece's first vertex, so this has to run before its vertices are
    // added: with 40 vertices present, index 3 becomes 43.
    for (auto index : pieceTriangles) triangles_.push_back(VertexCount() + index);
}

void ScatterBatch::AddDistantTriangles(std::span<const std::int32_t> pieceTriangles) {
    // Like `BeginPiece`, this needs the vertex count from before the piece's own vertices.
    for (auto index : pieceTriangles) distantTriangles_.push_back(VertexCount() + index);
}

void ScatterBatch::AddMarker(const Vector3& centre, float radius) {
    result_.markers.push_back(New<SphereInterestPoint>(centre, radius, InterestKind::DressingSpot));
    request_.host.Interests().RegisterInterestPoint(result_.markers.back());
}

ScatterResult ScatterBatch::Finish() {
    if (positions.empty()) return {};
    auto mesh = New<Mesh>();
    // Sixteen-bit indices reach 65535, so exactly 65536 vertices still fit them.
    if (VertexCount() > 65536) mesh->SetIndexFormat(IndexFormat::UInt32);
    mesh->SetVertices(positions);
    mesh->SetNormals(normals);
    mesh->SetColors(colours);
    for (std::size_t channel = 0; channel < uvs.size(); ++channel) mesh->SetUVs(int(channel), uvs[channel]);
    mesh->SetTriangles(triangles_);
    // The error is scaled by the largest piece, the worst case: a fraction of 0.01 and a size of 4
    // give 0.04.
    if (!distantTriangles_.empty())
        mesh->SetLevels(std::make_shared<const MeshLevels>(
            std::vector{MeshLevel{.error = distantError * largestSize_, .subMeshes = {std::move(distantTriangles_)}}}));
    if (needsTangents) mesh->RecalculateTangents();
    mesh->bounds.Expand(2 * largestSize_);
    result_.mesh = mesh;
    // The result is moved out, so a batch is finished once.
    return std::move(result_);
}

}
