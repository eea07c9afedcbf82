/*
 * Wraps the body in convex hulls cut from its design shape and hangs each on the part of the chain
 * that moves it. Hulls are made in design units, where the body is 100 long, and the build's
 * placement is handed over as each becomes a collider. The chain must be complete and still in its
 * building pose, since each carrier's world position serves as the hull's origin.
 */
#include "creatures/fish/body/BodyColliders.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyChain.h"
#include "creatures/fish/body/LoftedHull.h"
#include "engine/physics/Physics.h"

namespace game {

using namespace engine;

namespace {

constexpr int FlankPoints = 4;
constexpr float TailHalfThickness = 0.1f;   ///< in design units

LoftedHull HeadHull(const BodySurface& shape, float headEnd) {
    auto hull = LoftedHull::Around(shape, headEnd / 2, headEnd, FlankPoints);
    // The cap at the origin closes the hull at the snout, though its first ring lies halfway along
    // the head.
    hull.frontCap = {};
    hull.backCap = {headEnd, 0, 0};
    return hull;
}

/// The front cap reaches `overlap` into the piece before, so that a bend opens no gap. A slice that ends the body ends flat.
LoftedHull SliceHull(const BodySurface& shape, float from, float to, float overlap, bool endsBody) {
    auto hull = LoftedHull::Around(shape, from, to, FlankPoints);
    hull.frontCap.x -= overlap;
    if (endsBody)
        for (auto& point : hull.backRing) point.z = 0;
    return hull;
}

/// A thin plate from the body's end to the fin's tips.
LoftedHull TailHull(const Outline2D& side, const Outline2D& fin) {
    auto edge = [](const Vector2& top, const Vector2& bottom) {
        Vector3 half(0, 0, TailHalfThickness);
        return std::vector{Vector3(top) - half, Vector3(bottom) - half, Vector3(bottom) + half, Vector3(top) + half};
    };
    auto root = edge(side.LastPoint(), side.FirstPoint());
    auto tips = edge({fin.Max().x, fin.Min().y}, fin.Max());
    // Opposite corners of a ring average to its centre, so both caps lie in the plate's middle
    // plane.
    return {.frontCap = (root[0] + root[2]) / 2, .frontRing = root, .backRing = tips, .backCap = (tips[0] + tips[2]) / 2};
}

}

std::vector<Ref<Collider>> BuildBodyColliders(const BodyChain& chain, const CreatureBuildData& build) {
    std::vector<Ref<Collider>> colliders;
    auto add = [&](Transform& carrier, const LoftedHull& hull) {
        auto collider = hull.AddCollider(carrier, build.placement, carrier.Position());
        // Testing each new collider against all the earlier ones covers every pair once.
        for (auto& earlier : colliders) Physics::IgnoreCollision(*earlier, *collider);
        colliders.push_back(collider);
    };

    float headEnd = build.design.headEnd;
    add(chain.Root(), HeadHull(build.shape, headEnd));

    // The chain has at least two segments, so there is at least one slice.
    auto slices = chain.Segments().size() - 1;
    float length = (100 - headEnd) / float(slices);
    for (std::size_t slice = 0; slice < slices; ++slice) {
        bool endsBody = slice + 1 == slices;
        float from = headEnd + float(slice) * length;
        // Half the length of the piece in front. With a head end of 40 and three slices of 20, the
        // overlaps are 20, 10 and 10.
        float overlap = (slice == 0 ? headEnd : length) / 2;
        // The last slice ends at exactly 100, so that rounding in the sum can't move the body's
        // end.
        add(*chain.Segments()[slice].transform, SliceHull(build.shape, from, endsBody ? 100 : from + length, overlap, endsBody));
    }

    auto tails = build.design.GetPartsWithFlags(FinKind::Caudal);
    if (!tails.empty()) add(chain.GetTailTransform(), TailHull(build.design.sideOutline, tails.front()->outline));
    return colliders;
}

}
