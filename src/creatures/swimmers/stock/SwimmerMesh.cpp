/*
 * Turns a swimmer's shape into one skinned mesh and a row of collision hulls. Both are made of
 * tubes: `TubeMesh` lays rings of vertices and lets a callback decide position, texture coordinate
 * and bone weights. The body, the crest and the hulls bring their own callbacks, while limbs, eyes
 * and plumes go through `Spindle`. In the skin the snout lies at the origin and the tail at z =
 * -1. The weights use the bone numbers of `SwimmerRig`, and the bind poses are added at the end in
 * that same order.
 */
#include "creatures/swimmers/stock/SwimmerMesh.h"
#include "creatures/prefabs/SkinnedMeshData.h"
#include "creatures/swimmers/stock/SwimmerRig.h"
#include "creatures/swimmers/stock/SwimmerSkin.h"
#include "rendering/painting/Patterns.h"

namespace game::SwimmerMesh {

using namespace engine;
using namespace SwimmerRig;
using SwimmerSkin::CoordinateOf;
using SwimmerSkin::Piece;

namespace {

// Hulls fill in the position alone and leave the rest at its defaults.
struct Vertex {
    Vector3 position;
    Vector2 uv = {};
    BoneWeight weights = {};
};

/// Collects tubes into one mesh.
class TubeMesh {
public:
    /// `vertexAt` gets the place along the tube, from 0 to 1, and a point of the unit circle. The rings lie closer at the ends.
    void Add(int rings, int sides, const std::function<Vertex(float along, Vector2 round)>& vertexAt) {
        // Indices count over the whole mesh, so those of this tube have to begin after the
        // vertices already collected.
        const auto start = int(data_.positions.size());
        for (int ring = 0; ring <= rings; ++ring) {
            for (int side = 0; side < sides; ++side) {
                auto angle = 2 * Mathf::PI * float(side) / float(sides);
                // The cosine crowds the rings towards both ends, where caps curve the most. Four
                // rings would give 0, 0.146, 0.5, 0.854 and 1.
                auto vertex = vertexAt(0.5f - 0.5f * std::cos(Mathf::PI * float(ring) / float(rings)), {std::sin(angle), std::cos(angle)});
                data_.AddVertex(vertex.position, vertex.uv, vertex.weights);
            }
        }
        const auto firstIndex = data_.triangles.size();
        for (int ring = 0; ring < rings; ++ring) {
            for (int side = 0; side < sides; ++side) {
                auto a = start + ring * sides + side;
                // The last side joins the first vertex of its ring again, with no doubled vertex
                // at the seam. Texture coordinates therefore have to match across it, which they
                // do here because they depend on `round.y` and not on left or right.
                auto b = start + ring * sides + (side + 1) % sides;
                data_.triangles.insert(data_.triangles.end(), {a, b, b + sides, a, b + sides, a + sides});
            }
        }
        // Judged for this tube alone, so that a mirrored limb does not turn the tubes before it.
        FaceOutwards(std::span(data_.triangles).subspan(firstIndex));
    }

    Ref<Mesh> ToMesh() const { return data_.ToMesh(); }

private:
    /// A mirrored tube comes out with a negative volume.
    void FaceOutwards(std::span<std::int32_t> indices) const {
        auto corner = [&](std::size_t i) { return data_.positions[std::size_t(indices[i])] - data_.positions[std::size_t(indices[0])]; };
        float volume = 0;
        // Adds up six times the signed volume of the tetrahedra between the first corner and each
        // triangle; the sign is all that counts. Reversing the whole list also reverses the
        // corners within each triangle, which flips its facing.
        for (std::size_t i = 0; i < indices.size(); i += 3) volume += Vector3::Dot(corner(i), Vector3::Cross(corner(i + 1), corner(i + 2)));
        if (volume < 0) std::ranges::reverse(indices);
    }

    SkinnedMeshData data_;
};

/// Rises like a quarter circle from 0 at a tube's end to 1 at `radius` from it.
float Cap(float fromEnd, float radius) {
    // Halfway to `radius`, `rest` is 0.5 and the result 0.866. Beyond `radius` it is clamped to 0,
    // so the cap leaves the middle of the tube at full width.
    auto rest = Mathf::Clamp01(1 - fromEnd / radius);
    return std::sqrt(1 - rest * rest);
}

/// 0 at the bottom of the circle, 1 at its top.
float Upness(const Vector2& round) { return std::acos(Mathf::Clamp(-round.y, -1, 1)) / Mathf::PI; }

// `share` is the weight of the second bone; 0 leaves everything to the first.
BoneWeight Between(int first, int second, float share) { return {{first, second}, {1 - share, share}}; }

void AddBody(TubeMesh& mesh, const SwimmerShape& shape) {
    mesh.Add(56, 28, [&](float along, Vector2 round) {
        auto cap = Cap(along, 0.09f) * Cap(1 - along, 0.03f);
        // The body's profiles run over the body alone, but positions count over the whole length.
        // With a body of 0.8, the middle of the body lies at place 0.4.
        auto place = along * shape.bodyLength;
        // The jaw shares its vertices with bone 0. `SpineWeights` also gives everything to bone 0
        // up to place 0.1, so the two ways of weighting meet without a step.
        auto onJaw = Patterns::Edge(0.46f, 0.38f, Upness(round)) * Patterns::Edge(0.1f, 0.05f, place) * cap;
        return Vertex{{round.x * cap * shape.halfWidth.At(along), round.y * cap * shape.halfHeight.At(along), -place},
                      CoordinateOf(Piece::Body, along, Upness(round)),
                      onJaw > 0 ? Between(0, JawBone, onJaw) : SpineWeights(place)};
    });
}

/// One thin blade through the whole body. What stands out of it are the fins of the back, the belly and the tail.
void AddCrest(TubeMesh& mesh, const SwimmerShape& shape) {
    constexpr float Start = 0.12f;
    mesh.Add(56, 20, [&](float along, Vector2 round) {
        auto place = Mathf::Lerp(Start, 1, along);
        auto cap = Cap(along, 0.05f) * Cap(1 - along, 0.09f);
        // Crest and keel are sampled over the whole length, unlike the body's profiles. They meet
        // without a gap at `round.y` 0, where the height is 0 whichever is chosen.
        auto reach = (round.y > 0 ? shape.crest : shape.keel).At(place) * cap;
        // The end of the tail counts as edge over its full height, so the edge colour runs around
        // it. At place 0.925 even the middle line is at 0.5.
        auto outward = std::max(std::abs(round.y), Mathf::InverseLerp(0.85f, 1, place));
        return Vertex{{round.x * 0.004f * cap, round.y * reach, -place}, CoordinateOf(Piece::Crest, place, outward), SpineWeights(place)};
    });
}

/// A straight tube with a rounded end.
struct Spindle {
    Piece piece;
    Vector3 root;
    Vector3 toTip;
    Vector3 across;
    std::function<Vector2(float along)> radii;   ///< across, and at right angles to that
    // Without weights of its own, a spindle hangs wholly on bone 0, the head. Eyes and plumes rely
    // on this.
    std::function<BoneWeight(float along)> weights = [](float) { return Between(0, 0, 0); };
    float tipRadius = 0.2f;   ///< as a fraction of its length
    int rings = 12;
};

// `across` need not be at right angles to `toTip`, as the second cross product straightens it, but
// the two must not be parallel or there is no normal. Just the tip is rounded here; the root stays
// open unless `radii` closes it.
void Add(TubeMesh& mesh, const Spindle& spindle) {
    auto normal = Vector3::Cross(spindle.toTip, spindle.across).Normalized();
    auto across = Vector3::Cross(normal, spindle.toTip).Normalized();
    mesh.Add(spindle.rings, 12, [&](float along, Vector2 round) {
        auto radii = spindle.radii(along) * Cap(1 - along, spindle.tipRadius);
        return Vertex{spindle.root + spindle.toTip * along + across * (round.y * radii.x) + normal * (round.x * radii.y),
                      CoordinateOf(spindle.piece, along, 0.5f + 0.5f * round.y), spindle.weights(along)};
    });
}

// Both bones of the fin move the limb, the inner one at the root and the outer one towards the
// tip. The root and both directions are mirrored to the fin's side, which is why the tube may need
// turning in `FaceOutwards`.
void AddLimb(TubeMesh& mesh, const SwimmerShape& shape, int fin) {
    auto& limb = LimbOf(shape, fin);
    const int bone = FinBone(fin);
    auto root = BonePosition(shape, bone);
    auto direction = OnSide(limb.direction.Normalized(), SideOf(fin));
    auto across = OnSide(limb.across.Normalized(), SideOf(fin));
    Add(mesh, {.piece = Piece::Limb,
               .root = root,
               .toTip = direction * limb.length,
               .across = across,
               .radii = [&](float along) { return Vector2(limb.halfWidth.At(along), limb.halfThickness * (1 - 0.45f * along)); },
               .weights = [&](float along) { return Between(bone, bone + 1, Patterns::Edge(0.25f, 0.75f, along)); },
               .tipRadius = limb.toes > 0 ? 0.12f : 0.35f,
               .rings = 18});
    for (int toe = 0; toe < limb.toes; ++toe) {
        // Spreads the toes evenly around the middle: four toes get -0.375, -0.125, 0.125 and
        // 0.375.
        auto spread = (float(toe) + 0.5f) / float(limb.toes) - 0.5f;
        // Toes start at 0.9 of the limb, inside its end, so that no gap shows. They hang on the
        // outer bone alone, as the limb does there.
        Add(mesh, {.piece = Piece::Limb,
                   .root = root + direction * (limb.length * 0.9f) + across * (spread * 0.015f),
                   .toTip = (direction + across * (2.2f * spread) + Vector3::up * 0.35f).Normalized() * 0.042f,
                   .across = Vector3::up,
                   .radii = [](float along) { return Vector2::one * (0.005f - 0.002f * along); },
                   .weights = [&](float) { return Between(bone, bone + 1, 1); },
                   .rings = 5});
    }
}

void AddEye(TubeMesh& mesh, const SwimmerShape& shape, float side) {
    // `gaze` is one radius long. The tube runs from one radius behind the centre to one in front,
    // and a cap over half its length at either end makes it a ball. Its tip faces outwards, where
    // `SwimmerSkin` paints the pupil.
    auto gaze = OnSide(Vector3(1, 0.4f, 0.45f).Normalized(), side) * shape.eyeRadius;
    Add(mesh, {.piece = Piece::Eye,
               .root = OnSide(shape.eye, side) - gaze,
               .toTip = gaze * 2,
               .across = Vector3::up,
               .radii = [&](float along) { return Vector2::one * (shape.eyeRadius * Cap(along, 0.5f)); },
               .tipRadius = 0.5f});
}

/// Stalks that fan out behind the head, each with a fringe on both sides.
void AddPlumes(TubeMesh& mesh, const SwimmerShape& shape, float side) {
    constexpr float Place = 0.16f;
    constexpr int Barbs = 9;
    for (int plume = 0; plume < shape.gillPlumes; ++plume) {
        // Three plumes stand at -0.15, 0.45 and 1.05 radians above the horizontal. Their roots lie
        // at 0.85 of the body's radii, beneath the skin.
        auto angle = -0.15f + 0.6f * float(plume);
        Vector3 outward(std::cos(angle) * side, std::sin(angle), 0);
        Vector3 root(outward.x * 0.85f * shape.halfWidth.At(Place), outward.y * 0.85f * shape.halfHeight.At(Place), -Place);
        auto toTip = (outward + Vector3::back * 0.6f) * 0.105f;
        auto across = Vector3::Cross(toTip, {side, 0, 1}).Normalized();
        Add(mesh, {Piece::Plume, root, toTip, across, [](float along) { return Vector2::one * (0.008f - 0.005f * along); }});
        for (int barb = 0; barb < 2 * Barbs; ++barb) {
            // Halving as a whole number puts two barbs at each place, one per side, from 0.2 to
            // about 0.91 along the stalk.
            auto along = 0.2f + 0.8f * float(barb / 2) / Barbs;
            // `toTip` is only about 0.12 long, so the factor 7 brings it near the unit length of
            // `across` and the barbs lean towards the tip. They also get shorter along the stalk.
            auto toEnd = (across * (barb % 2 == 0 ? 1.f : -1.f) + toTip * 7 + Vector3::back * 0.4f) * (0.023f - 0.012f * along);
            Add(mesh, {.piece = Piece::Plume,
                       .root = root + toTip * along,
                       .toTip = toEnd,
                       .across = toTip,
                       .radii = [](float) { return Vector2::one * 0.003f; },
                       .rings = 3});
        }
    }
}

}

Ref<Mesh> BuildSkin(const SwimmerShape& shape) {
    TubeMesh tubes;
    AddBody(tubes, shape);
    AddCrest(tubes, shape);
    for (int fin = 0; fin < FinCount; ++fin) AddLimb(tubes, shape, fin);
    for (auto side : {-1.f, 1.f}) {
        AddEye(tubes, shape, side);
        AddPlumes(tubes, shape, side);
    }
    auto mesh = tubes.ToMesh();
    // Bind poses must follow the bone numbers, as the weights refer to them by index. The bones
    // are not turned, so moving by the negated position is the full inverse.
    for (int bone = 0; bone < BoneCount; ++bone)
        mesh->bindposes.push_back(Matrix4x4::TRS(-BonePosition(shape, bone), Quaternion::identity, Vector3::one));
    return mesh;
}

std::vector<Ref<Mesh>> BuildHulls(const SwimmerShape& shape) {
    constexpr float Slimmest = 0.03f;
    /// The hull reaches below the belly, so that a resting swimmer stands on its limbs.
    constexpr float Clearance = 0.025f;
    std::vector<Ref<Mesh>> hulls;
    for (int segment = 0; segment < SegmentCount; ++segment) {
        TubeMesh tube;
        tube.Add(2, 8, [&](float along, Vector2 round) {
            // Segments divide the whole length, while the profiles cover the body. With a body of
            // 0.8 the last segment runs from 1 to 1.25, which `At` clamps to the body's end, so
            // the tail fin gets a hull as thin as that.
            auto onBody = (float(segment) + along) / SegmentCount / shape.bodyLength;
            // The lower limit keeps thin tails from giving a nearly flat hull.
            auto height = std::max(shape.halfHeight.At(onBody), Slimmest) + (round.y < 0 ? Clearance : 0);
            return Vertex{{round.x * std::max(shape.halfWidth.At(onBody), Slimmest), round.y * height, -along / SegmentCount}};
        });
        hulls.push_back(tube.ToMesh());
    }
    return hulls;
}

}
