/*
 * Builds a crab's mesh from swept rings of vertices: two domes for the shell, and tubes for limbs,
 * eyes, mouth and bristles. Whoever adds a piece first names its bone and frame with `Follow`,
 * which stays in force until the next one, and then describes the piece in that frame. Every shape
 * ends in `AddRings`, which appends to one shared list of vertices and triangles. Texture points
 * are given within a patch, and `CrabSkin` turns them into atlas coordinates. The bind poses are
 * added last, in the rig's order, so that a vertex's bone number finds its matrix.
 */
#include "creatures/walkers/stock/CrabMesh.h"
#include "base/FunctionRef.h"
#include "creatures/prefabs/SkinnedMeshData.h"
#include "creatures/walkers/stock/CrabShell.h"
#include "creatures/walkers/stock/CrabSkin.h"
#include "rendering/painting/Patterns.h"

namespace game::CrabMesh {

using namespace engine;
using CrabSkin::Patch;

namespace {

constexpr float BellyDepth = 0.2f;

/// A piece of a limb with rounded ends, in a frame whose z runs along the limb and whose y is its top.
struct Tube {
    Vector3 from;
    Vector3 to;
    float width;
    float height;
    std::array<float, 5> girth;   ///< times width and height, evenly spaced from end to end
    Patch patch;
    float arch = 0;   ///< how far the middle is lifted
    int rings = 12;
    int sides = 10;
};

constexpr std::array Tapering{1.f, 0.85f, 0.65f, 0.42f, 0.1f};

class Builder {
public:
    /// What is added next follows this bone, and is given in this frame.
    void Follow(std::size_t bone, const Vector3& position, const Quaternion& rotation) {
        bone_ = std::int32_t(bone);
        origin_ = position;
        rotation_ = rotation;
    }
    void Follow(const CrabRig& rig, std::size_t bone, const Quaternion& turn = {}) {
        Follow(bone, rig.Bones()[bone].position, rig.Bones()[bone].rotation * turn);
    }

    void AddShell(const CrabFacts::Shell& shell, int rings, int sides);
    void Add(const Tube& tube);
    void AddSpike(const Vector3& from, const Vector3& to, float thickness, Patch patch) {
        Add({from, to, thickness, thickness, Tapering, patch, 0, 2, 3});
    }
    Ref<Mesh> Finish() const { return data_.ToMesh(); }

private:
    struct Vertex {
        Vector3 position;
        Vector2 point;   ///< in the patch
    };
    /// `vertex` gets the way from the first ring to the last, 0 to 1, and the angle around, -pi to pi.
    void AddRings(int rings, int sides, Patch patch, FunctionRef<Vertex(float way, float angle)> vertex);

    // Until the first `Follow`, pieces hang on the root in the model's own frame.
    std::int32_t bone_ = WalkerBones::Root;
    Vector3 origin_;
    Quaternion rotation_;
    SkinnedMeshData data_;
};

void Builder::AddRings(int rings, int sides, Patch patch, FunctionRef<Vertex(float, float)> vertex) {
    auto first = int(data_.positions.size());
    for (int ring = 0; ring <= rings; ++ring)
        for (int side = 0; side < sides; ++side) {
            // The angle stops one step short of pi: with 120 sides it runs from -180 to 177
            // degrees. Side 0 closes the ring, so `vertex` must give texture points that agree
            // across that seam.
            auto [position, point] = vertex(float(ring) / float(rings), (2 * float(side) / float(sides) - 1) * Mathf::PI);
            data_.AddVertex(origin_ + rotation_ * position, CrabSkin::UVOf(patch, point), {.bones = {bone_}, .weights = {1}});
            if (ring == rings) continue;
            auto here = first + ring * sides + side;
            auto beside = first + ring * sides + (side + 1) % sides;
            data_.triangles.insert(data_.triangles.end(), {here, here + sides, beside, beside, here + sides, beside + sides});
        }
}

void Builder::AddShell(const CrabFacts::Shell& shell, int rings, int sides) {
    auto mapped = [](Vector2 place, float height) {
        // The reverse of `PlaceOnShell` in the painter: 0 lands at 0.5 and 0.58 at 1. Nothing is
        // clamped, so a rim beyond `TexturedReach` would leave its patch.
        return Vertex{{place.x, height, place.y}, (place / CrabShell::TexturedReach + Vector2::one) / 2};
    };
    // The teeth of the rim fade out towards the centre.
    auto placeAt = [&, smooth = CrabFacts::Shell{shell.outline, 0, 0, 0, 0}](float outwards, float angle) {
        return Vector2::Lerp(CrabShell::RimAt(smooth, angle), CrabShell::RimAt(shell, angle), Patterns::Edge(0.75f, 1, outwards)) *
               outwards;
    };
    AddRings(rings, sides, Patch::Back, [&](float way, float angle) {
        // The sine crowds the rings towards the rim, where the dome is steepest: of 20 steps, the
        // first ends at 0.08 and the last but one at 0.997.
        auto outwards = std::sin(way * Mathf::PI / 2);
        auto place = placeAt(outwards, angle);
        // 1 at the centre and 0 at the rim. The bulge is scaled by its root and so vanishes there
        // too, which lets the back meet the belly at height 0. `max` guards the root from rounding
        // below zero.
        auto dome = std::sqrt(std::max(0.f, 1 - outwards * outwards * outwards));
        return mapped(place, dome * shell.dome + std::sqrt(dome) * shell.sculpt * CrabShell::PlateBulge(place));
    });
    // Runs from the rim inwards, against the back's direction, so that the same winding of
    // triangles faces downwards here.
    AddRings(rings / 2, sides, Patch::Belly, [&](float way, float angle) {
        auto outwards = std::cos(way * Mathf::PI / 2);
        return mapped(placeAt(outwards, angle), -BellyDepth * std::pow(std::max(0.f, 1 - std::pow(outwards, 5.f)), 0.6f));
    });
}

void Builder::Add(const Tube& tube) {
    auto frame = Quaternion::LookRotation(tube.to - tube.from);
    auto isSpike = tube.rings <= 2;
    AddRings(tube.rings, tube.sides, tube.patch, [&](float way, float angle) {
        // The rings crowd towards the ends, which are the most curved.
        auto along = (1 - std::cos(way * Mathf::PI)) / 2;
        // Shrinks both ends to a point, which closes the tube: 1 in the middle, 0.91 at 0.9 of the
        // length, 0 at the end. A spike's ends stay open.
        auto rounding = isSpike ? 1 : std::sqrt(std::max(0.f, 1 - std::pow(std::abs(2 * along - 1), 8.f)));
        auto radius = CrabShell::SmoothSample(tube.girth, along) * rounding / 2;
        Vector3 offset(std::sin(angle) * tube.width * radius, std::cos(angle) * tube.height * radius + 4 * tube.arch * along * (1 - along));
        // Across the patch, 1 is the top and 0 the underside. Both flanks share their texels, so
        // the points agree where the ring closes underneath.
        return Vertex{Vector3::Lerp(tube.from, tube.to, along) + frame * offset, {1 - std::abs(angle) / Mathf::PI, along}};
    });
}

Vector3 Along(float distance) { return {0, 0, distance}; }

/// Adds the piece, and bristles that lean towards its end.
void AddBristly(Builder& builder, const Tube& tube, const CrabFacts::Limbs& limbs, std::uint32_t seed) {
    builder.Add(tube);
    for (std::uint32_t i = 0; i < std::uint32_t(limbs.bristles); ++i) {
        auto along = 0.15f + 0.75f * (float(i) + Patterns::Hash(seed, i, 0)) / float(limbs.bristles);
        auto angle = (i % 2 ? Mathf::PI : 0) + 2.4f * (Patterns::Hash(seed, i, 1) - 0.5f);
        Vector3 outwards(std::sin(angle), std::cos(angle));
        // At 0.4 of the width instead of half, the root is sunk below the surface, which hides the
        // spike's open end.
        auto root = Vector3::Lerp(tube.from, tube.to, along) + Vector3::up * 4 * tube.arch * along * (1 - along) +
                    Vector3::Scale(outwards, {tube.width, tube.height}) * 0.4f * CrabShell::SmoothSample(tube.girth, along);
        auto length = limbs.bristleLength * (0.6f + 0.6f * Patterns::Hash(seed, i, 2));
        builder.AddSpike(root, root + (outwards + Along(0.6f)) * length, 0.011f, Patch::Bristle);
    }
}

void AddLeg(Builder& builder, const CrabRig& rig, std::size_t hip, const CrabFacts::Limbs& limbs) {
    // Turns a tube's z to the bone's y, along the leg, and its top to the bone's -z, which is up.
    const auto alongLeg = Quaternion::Euler(-90, 0, 0);
    auto width = limbs.legWidth;
    auto seed = std::uint32_t(hip) * 4;

    builder.Follow(rig, hip, alongLeg);
    auto thigh = rig.Bones()[hip].length;
    // Reaches past both joints. Each vertex follows a single bone, so only the overlap with the
    // neighbouring pieces covers a bent joint.
    AddBristly(builder, {Along(-0.05f), Along(thigh + 0.025f), 0.72f * width, width, {0.68f, 0.9f, 1, 0.96f, 0.72f}, Patch::Leg, 0.008f},
               limbs, seed);

    builder.Follow(rig, hip + 1, alongLeg);
    auto shin = rig.Bones()[hip + 1].length;
    // The shin is two pieces on one bone, which overlap at a raised point a little before its
    // middle and so give it a fixed bend.
    Vector3 middle(0, 0.03f, 0.46f * shin);
    AddBristly(builder,
               {Along(-0.025f), middle + Along(0.02f), 0.58f * width, 0.7f * width, {0.72f, 0.85f, 0.97f, 1, 0.95f}, Patch::Leg, 0.008f},
               limbs, seed + 1);
    AddBristly(
        builder,
        {middle - Along(0.015f), Along(shin + 0.018f), 0.48f * width, 0.6f * width, {0.95f, 1, 0.95f, 0.85f, 0.72f}, Patch::Leg, 0.006f},
        limbs, seed + 2);

    // The leg's fourth bone only marks the tip and gets no mesh.
    builder.Follow(rig, hip + 2, alongLeg);
    builder.Add(
        {Along(-0.015f), Along(rig.Bones()[hip + 2].length + 0.015f), 0.36f * width, 0.44f * width, Tapering, Patch::Foot, 0.02f, 8, 6});
}

/// `side` is 1 for the upper finger, whose teeth point down, and -1 for the lower one.
void AddFinger(Builder& builder, const Vector3& from, const Vector3& to, float thickness, float side) {
    constexpr int Teeth = 5;
    Tube finger{from, to, 0.8f * thickness, thickness, {1, 0.95f, 0.76f, 0.55f, 0.24f}, Patch::Finger, side * 0.3f * thickness};
    builder.Add(finger);
    for (int tooth = 0; tooth < Teeth; ++tooth) {
        auto along = 0.35f + 0.5f * float(tooth) / (Teeth - 1);
        auto root = Vector3::Lerp(from, to, along) + Vector3::up * 4 * finger.arch * along * (1 - along);
        auto length = 0.5f * thickness * CrabShell::SmoothSample(finger.girth, along) + 0.014f;
        // The small z keeps the direction off the exact vertical, where a look rotation lacks a
        // second axis to go by.
        builder.AddSpike(root, root + Vector3(0, -side * length, 0.004f), 0.45f * thickness, Patch::Finger);
    }
}

void AddArm(Builder& builder, const CrabRig& rig, std::size_t shoulder, const CrabFacts::Limbs& limbs) {
    auto length = [&](std::size_t bone) { return rig.Bones()[shoulder + bone].length; };
    auto height = limbs.handHeight;
    builder.Follow(rig, shoulder);
    builder.Add({Along(-0.04f), Along(length(0) + 0.04f), 0.11f, 0.11f, {0.9f, 1, 1, 1, 0.9f}, Patch::Arm, 0, 6});
    builder.Follow(rig, shoulder + 1);
    builder.Add({Along(-0.03f), Along(length(1) + 0.035f), 0.13f, 0.15f, {0.62f, 0.85f, 1, 1, 0.75f}, Patch::Arm});
    builder.Follow(rig, shoulder + 2);
    builder.Add({Along(-0.04f), Along(length(2) + 0.045f), 0.62f * height, 0.66f * height, {0.55f, 0.88f, 1, 0.97f, 0.7f}, Patch::Arm});

    builder.Follow(rig, shoulder + 3);
    auto palm = CrabRig::PalmShare * length(3);
    builder.Add({Along(-0.035f), Along(palm + 0.03f), 0.66f * height, height, {0.45f, 0.82f, 1, 1, 0.78f}, Patch::Palm, 0, 14, 14});
    // Part of the rigid hand, starting inside the palm. Only the upper finger has a bone of its
    // own.
    AddFinger(builder, {0, -0.2f * height, 0.7f * palm}, {0, -0.12f * height, length(3)}, 0.44f * height, -1);
    builder.Follow(rig, shoulder + 5);
    // In the bind pose the tips all but meet: the hinge lies 0.22 of the hand's height up, so this
    // finger ends at -0.08 and the lower one at -0.12, equally far forward.
    AddFinger(builder, Along(-0.025f), {0, -0.3f * height, length(5)}, 0.38f * height, 1);
}

void AddFace(Builder& builder, const CrabRig& rig, WalkerSide side, const CrabFacts& facts) {
    auto eye = WalkerBones::Blend(side);
    builder.Follow(rig, eye);
    builder.Add({Along(-0.02f), Along(rig.Bones()[eye].length), 0.068f, 0.068f, {0.75f, 0.62f, 0.7f, 1, 0.72f}, Patch::Eye});

    builder.Follow(rig, WalkerBones::Root);
    auto x = side == WalkerSide::First ? -1.f : 1.f;
    auto front = facts.shell.outline.front();
    builder.Add({{0.062f * x, -0.19f, 0.68f * front},
                 {0.062f * x, -0.02f, 0.98f * front},
                 0.125f,
                 0.06f,
                 {0.8f, 1, 1, 1, 0.8f},
                 Patch::Mouth,
                 -0.02f});
    builder.AddSpike({0.03f * x, -0.01f, 0.95f * front}, {0.055f * x, 0.035f, front + 0.07f}, 0.016f, Patch::Bristle);
    builder.AddSpike({0.1f * x, -0.01f, 0.93f * front}, {0.17f * x, 0.03f, front + 0.1f}, 0.012f, Patch::Bristle);
}

}

Ref<Mesh> BuildSkin(const CrabFacts& facts, const CrabRig& rig) {
    Builder builder;
    // Has to come before any `Follow`, as the shell belongs to the root. Its 120 sides are 3
    // degrees apart, four to each 12-degree tooth of the rim.
    builder.AddShell(facts.shell, 20, 120);
    for (auto side : {WalkerSide::First, WalkerSide::Second}) {
        for (std::size_t pair = 0; pair < WalkerBones::LegPairs; ++pair) AddLeg(builder, rig, WalkerBones::Leg(side, pair), facts.limbs);
        AddArm(builder, rig, WalkerBones::Arm(side), facts.limbs);
        AddFace(builder, rig, side, facts);
    }
    auto mesh = builder.Finish();
    // Takes model space into the bone's frame as the rig laid it out. `CrabRig::Instantiate`
    // creates the same pose, in which the skin is therefore undeformed.
    for (const auto& bone : rig.Bones()) mesh->bindposes.push_back(Matrix4x4::TRS(bone.position, bone.rotation, Vector3::one).Inverse());
    return mesh;
}

Ref<Mesh> BuildHull(const CrabFacts& facts) {
    Builder builder;
    builder.AddShell(facts.shell, 4, 12);
    return builder.Finish();
}

}
