/*
 * Seats an eyeball on the head or at the end of a stalk and meshes the part of it that shows.
 * Place stores the pose in the design, and the constructor derives the rim and cap resolution from
 * it. Without a stalk the body's sweep leaves a hole around the eye, and Generate fills it with a
 * socket: a round rim stitched to the hole and a collar leading inwards. The cap is a separate
 * surface weighted to the eye's bone, so it shares no vertices with the socket.
 */
#include "genome/body/generators/EyeGenerator.h"
#include "base/Numbers.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/PartMeshBuilder.h"
#include "genome/body/Stitching.h"

namespace game {

using engine::Vector2;
using engine::Vector3;
using engine::Mathf::PI;

namespace {

// A rim of radius 3 on a ball of radius 5 gives asin(0.6), about 36.9 degrees. A rim wider than
// the ball is clamped to 90 degrees, where asin would otherwise have no result.
float HalfAngleOf(const Eye& eye) { return std::asin(Clamp01(eye.radius / eye.sphereRadius)); }

/// Returns how far the eyeball's centre lies behind that of the rim.
float DepthOf(const Eye& eye) { return std::cos(HalfAngleOf(eye)) * eye.sphereRadius + eye.sink; }

/// Returns the pose of an eyeball whose rim is centred on `seat`.
EyePose PoseAt(const Eye& eye, const Vector3& seat, const Vector3& axis) {
    return {.centre = seat - axis * DepthOf(eye),
            .axis = axis,
            .rotation = engine::Quaternion::LookRotation(-axis),
            .capAngle = 2 * HalfAngleOf(eye)};
}

}

void EyeGenerator::Place(FishDesign& design, const BodySurface& surface) {
    auto& eye = design.eye;
    // A pose that is already set is kept, so changes to the eye or the body have no effect on it
    // until it is cleared.
    if (eye.pose) return;
    if (auto* stalk = design.GetEyeStalk()) {
        eye.pose = PoseAt(eye, stalk->spine.PointAt(1, stalk->GetPathDepth()), stalk->spine.DirectionAt(1));
        return;
    }
    auto skinAt = [&](float dx, float dy) { return surface.VertexAt(eye.x + dx, eye.y + dy).position; };
    auto top = skinAt(0, -eye.radius), bottom = skinAt(0, eye.radius);
    auto front = skinAt(-eye.radius, 0), rear = skinAt(eye.radius, 0);
    // The cross product of the vertical and the horizontal chord is square to both, which gives
    // the direction the eye faces even where the skin is curved.
    auto axis = Vector3::Cross(top - bottom, front - rear).Normalized();
    // The head curves away below the eye, so the rim lies deeper than the skin at its centre.
    auto middle = skinAt(0, 0);
    auto height = Vector3::Dot((top + bottom + front + rear) / 4 - middle, axis);
    eye.pose = PoseAt(eye, middle + axis * height, axis);
}

EyeGenerator::EyeGenerator(const PartContext& context)
    : PartGenerator(context), eye_(context.design.eye), onStalk_(context.design.HasEyeStalk()) {
    // Must come before the pose is read below, because a design that was not yet placed has none.
    Place(context.design, context.surface);
    pose_ = *eye_.pose;
    // A rim that faces sideways keeps its full radius in the side view. As the axis leans fully
    // along x or y, that extent shrinks to half and no further.
    auto foreshortened = [&](float lean) { return (std::cos(lean * PI / 2) * 0.5f + 0.5f) * eye_.radius; };
    rimRadii_ = {foreshortened(pose_.axis.x), foreshortened(pose_.axis.y)};
    // At ring count 40 and radius 3 the rim gets 754 / 50, rounded up to 16 points, or 19 on a
    // stalk.
    rimPoints_ = std::max(8, engine::Mathf::CeilToInt(float(context.ringCount) * eye_.radius * 2 * PI / (onStalk_ ? 40.0f : 50.0f)));
    capRings_ = std::max(3, engine::Mathf::RoundToInt(float(rimPoints_) * pose_.capAngle / PI));
    if (!onStalk_) boundaryLoop.emplace();
}

std::vector<float> EyeGenerator::GetRangeList() const {
    if (onStalk_) return {};
    // Asks for rings exactly at both ends of the hole and through its middle, so that its edges do
    // not depend on the regular spacing.
    return {LowerLimit(), eye_.x, UpperLimit()};
}

std::optional<LevelInterval> EyeGenerator::QueryInterval(float x) const {
    if (!InRangeApprox(x)) return std::nullopt;
    // The heights are the same at each x in range, so the hole is a box in the side view; the
    // socket's strip fills the space between it and the round rim.
    return LevelInterval{Surface().LevelAtPoint(x, eye_.y - rimRadii_.y), Surface().LevelAtPoint(x, eye_.y + rimRadii_.y)};
}

void EyeGenerator::Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    if (!onStalk_) AddSocket(builder, weights);
    AddCap(builder, weights);
}

float EyeGenerator::AngleOfPoint(int point) const { return float(point) * 2 * PI / float(rimPoints_); }

Vector3 EyeGenerator::OntoRim(const Vector3& skin) const {
    // Undoes the offset of PoseAt to get back to the rim's centre. The part along the axis is then
    // removed, which leaves the point on a flat circle of the eye's radius.
    auto centre = pose_.centre + pose_.axis * DepthOf(eye_);
    auto outwards = skin - centre;
    return centre + (outwards - pose_.axis * Vector3::Dot(outwards, pose_.axis)).Normalized() * eye_.radius;
}

void EyeGenerator::AddSocket(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    std::vector<int> rim;
    for (int point = 0; point < rimPoints_; ++point) {
        float angle = AngleOfPoint(point);
        auto vertex = Surface().VertexAt(eye_.x - rimRadii_.x * std::cos(angle), eye_.y - rimRadii_.y * std::sin(angle));
        // Weighted while the vertex still lies on the skin. Rim and collar share the result, so
        // they move together.
        auto weight = weights.WeightForVertex(vertex, BoneCode::Body, nullptr, 1);
        vertex.position = OntoRim(vertex.position);
        rim.push_back(builder.AddVertex(vertex, weight));
        vertex.position -= pose_.axis * eye_.radius;
        vertex.uv2 = FishDesign::DesignOrigin;
        int collar = builder.AddVertex(vertex, weight);

        // Rim and collar vertices alternate, so the next rim vertex follows this collar and its
        // own collar comes right after. These may not exist yet when the triangles name them. The
        // last point wraps round to the first pair.
        int nextRim = point + 1 < rimPoints_ ? collar + 1 : rim.front();
        builder.AddTriangle(rim.back(), nextRim, nextRim + 1);
        builder.AddTriangle(rim.back(), nextRim + 1, collar);
    }

    // The hole is read from the vertex nearest to the rim's start, so that both chains begin side
    // by side and the strip does not twist.
    auto hole = boundaryLoop->SpanFromNearestXY(Vector2(builder.PositionAt(rim.front())));
    if (hole.empty()) return;
    StitchChains(rim, hole, builder);
    // StitchChains leaves its chains open, so these two triangles close the gap between their last
    // and first vertices.
    builder.AddTriangle(hole.front(), rim.front(), rim.back());
    builder.AddTriangle(hole.front(), rim.back(), hole.back());
}

void EyeGenerator::AddCap(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    // The cap runs on well past the rim, so that the eye can roll without showing its edge. In a socket it is no wider than the rim
    // there, or it would break through the skin of a narrow head.
    float widest = onStalk_ ? eye_.sphereRadius : eye_.radius;
    // The factor of 1.1 carries the last ring past capAngle: for 73.7 degrees it lies about 81
    // from the apex, while the rim is at 36.9.
    float ringStep = pose_.capAngle / float(capRings_ - 1) * 1.1f;
    auto addVertex = [&](int ring, int point) {
        float fromApex = float(ring) * ringStep;
        Vector2 around(std::sin(AngleOfPoint(point)), std::cos(AngleOfPoint(point)));
        auto outwards = pose_.rotation * Vector3(around.x * std::sin(fromApex), around.y * std::sin(fromApex), -std::cos(fromApex));
        float width = std::sin(fromApex) * eye_.sphereRadius;
        // Zero while the ring is narrower than the limit. With radius 3 and a ball of 5, a ring of
        // width 4.9 is drawn in by 1.9.
        auto sideways = pose_.rotation * Vector3(around.x, around.y, 0) * (std::min(width, widest) - width);
        MeshVertex vertex{.position = pose_.centre + outwards * eye_.sphereRadius + sideways,
                          .normal = {outwards.x, -outwards.y, outwards.z},
                          .uv = eye_.region.MapUv(around * (float(ring) / float(capRings_ - 1) * 0.5f) + Vector2(0.5f, 0.5f)),
                          .uv2 = FishDesign::DesignOrigin};
        return builder.AddVertex(vertex, weights.WeightForVertex(vertex, BoneCode::Eye, nullptr, 1));
    };

    int apex = addVertex(0, 0);
    for (int ring = 1; ring < capRings_; ++ring) {
        for (int point = 0; point < rimPoints_; ++point) {
            int current = addVertex(ring, point);
            // The last point of a ring connects to the first: with 16 points, its index plus 1
            // minus 16.
            int next = point + 1 < rimPoints_ ? current + 1 : current + 1 - rimPoints_;
            // The apex is a single vertex, so the first ring forms a fan around it. Later rings
            // have a full ring before them and are joined by quads.
            if (ring == 1) {
                builder.AddTriangle(apex, next, current);
            } else {
                builder.AddTriangle(current, current - rimPoints_, next - rimPoints_);
                builder.AddTriangle(current, next - rimPoints_, next);
            }
        }
    }
}

}
