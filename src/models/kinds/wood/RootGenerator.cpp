/*
 * Grows a gnarled root while it is constructed, as one upright branch or as a stump with several.
 * Both ways lead through `ExtrudeAlongPath`, which pulls a face along a wavy path, narrows it, and
 * lets `GrowTwig` add a tip and forks. The coarse shape comes first, then its texture islands,
 * then the refinement and noise in `RoundOff`. Random numbers are drawn in sequence, so adding or
 * moving a draw changes what is drawn after it.
 */
#include "models/kinds/wood/RootGenerator.h"
#include "geometry/BezierPath3.h"

namespace game {

using namespace engine;

namespace {

int StepsAlong(const BezierPath3& path) { return Mathf::CeilToInt(path.Length() * 0.5f); }

NoisePass Gnarls() { return {.weights = {0.15f, 0.01f, 0.15f}, .frequency = 2, .isSigned = true}; }

}

RootGenerator::RootGenerator(const GeneratorInput& input) : BarkedWoodGenerator(input) {
    // No subdivision splits the face groups, so the colliders keep the coarse faces of the
    // extrusion.
    mesh_.groupDepth = 0;
    if (RandomBool()) SculptSingleBranch();
    else SculptStump();
    FinishShape();
}

void RootGenerator::SculptSingleBranch() {
    float stretch = RandomRange(1.2f, 2.5f);
    BuildBlock({1, stretch, 1});
    bool isSimple = RandomBool();
    auto path =
        BezierPath3::CreateWavyLine(Vector3::zero, {0, 10 * stretch, 0}, (isSimple ? 3 : 1.5f) * stretch, random_, isSimple ? 0 : 1);
    float twist = RandomRange(-500, 500);
    ExtrudeAlongPath(BlockTop, path, {0, path.Length() / float(StepsAlong(path)), 0}, 0.5f, twist);
    mesh_.BuildUvIslands();
    ApplyNoise(Gnarls());
    RoundOff();
}

void RootGenerator::SculptStump() {
    if (Scale() > 15) textureSize_ = LargeTextureSize;
    mesh_.BuildBox(Vector3::zero, {2, 0.5f, 1}, 2, 1, 1);
    ScaleFacesRandomly(0.9f, 1.1f);
    // Each call draws anew. Against a height of 1, a single lean tilts a branch by about 27 to 39
    // degrees from the vertical; the downward ones have two leans and tilt by 35 to 49.
    auto lean = [this] { return RandomRange(0.5f, 0.8f); };
    Vector3 upLeft{-lean(), 1, 0};
    Vector3 upRight{lean(), 1, 0};
    Vector3 upFront{0, 1, -lean()};
    Vector3 upBack{0, 1, lean()};
    Vector3 downLeft{-lean(), -1, lean()};
    Vector3 downRight{lean(), -1, -lean()};
    mesh_.MoveEdge(12, {0, 0, -2});
    mesh_.MoveEdge(6, {0, 0, 2});
    mesh_.MoveEdge(4, {0, 0, 1});
    mesh_.MoveEdge(14, {0, 0, -1});

    // By falling index, since an extrusion moves the later faces down.
    // clang-format off
    const Branch branches[] = {
        {.face = 8, .direction = upRight,   .isOptional = true,  .minLength = 12, .maxLength = 18, .twistLimit = 400},
        {.face = 6, .direction = upFront,   .isOptional = false, .minLength = 12, .maxLength = 18, .twistLimit = 400},
        {.face = 5, .direction = downRight, .isOptional = false, .minLength = 3,  .maxLength = 12, .twistLimit = 400},
        {.face = 4, .direction = upLeft,    .isOptional = true,  .minLength = 12, .maxLength = 18, .twistLimit = 10},
        {.face = 3, .direction = upBack,    .isOptional = true,  .minLength = 12, .maxLength = 18, .twistLimit = 400},
        {.face = 1, .direction = downLeft,  .isOptional = true,  .minLength = 3,  .maxLength = 12, .twistLimit = 10},
    };
    // clang-format on
    for (auto& branch : branches) {
        // A branch that has to grow draws no coin. The faces 6 and 5 carry the two that each stump
        // has.
        if (!branch.isOptional || RandomBool()) GrowBranch(branch);
    }
    mesh_.BuildUvIslands();
    RoundOff();
    mesh_.Twist(Vector3::zero, Vector3::up, 60 * RandomSigned());
}

void RootGenerator::GrowBranch(const Branch& branch) {
    float length = RandomRange(branch.minLength, branch.maxLength);
    // Below a length of 8, which only the downward branches can have, the path is always the
    // simple one and no coin is drawn.
    bool isSimple = length < 8 || RandomBool();
    float jitter = isSimple ? RandomRange(0.15f, 0.25f) : RandomRange(0.25f, 0.5f);
    auto path =
        BezierPath3::CreateWavyLine(Vector3::zero, branch.direction.Normalized() * length, jitter * length, random_, isSimple ? 0 : 1);
    float taper = RandomRange(0.3f, 0.6f);
    float twist = RandomRange(-branch.twistLimit, branch.twistLimit);
    ExtrudeAlongPath(branch.face, path, branch.direction.y > 0 ? Vector3::up : Vector3::down, taper, twist);
}

void RootGenerator::ExtrudeAlongPath(int face, const BezierPath3& path, const Vector3& secondAxis, float taper, float twistDegrees) {
    constexpr int StepsBetweenForks = 4;
    int steps = StepsAlong(path);
    // Equal factors multiply up: a taper of 0.5 over 8 steps makes each cap 0.917 times as wide as
    // the last.
    float stepTaper = std::pow(taper, 1 / float(steps));
    auto previous = path.FirstPoint();
    // Kept by value, since extrusions renumber the faces; `IndexOfFace` finds them again after the
    // loop.
    std::vector<QuadFace> forks;
    int side = random_.Next(4);
    for (int step = 1; step < steps; ++step) {
        // Dividing by steps - 1 puts the last cap on the end of the path: with 8 steps, this goes
        // from 1/7 to 1. With a single step the loop is skipped, so the divisor is not zero here.
        float along = float(step) / float(steps - 1);
        auto point = path.PointAt(along);
        auto offset = point - previous;
        mesh_.ExtrudeFace(face, {.offset = offset,
                                 .secondOffset = secondAxis * offset.Magnitude(),
                                 .twistDegrees = twistDegrees / float(steps),
                                 .newGroup = true,
                                 .direction = path.TangentAt(along).Normalized(),
                                 .bendBase = step == 1});
        face = mesh_.FaceCount() - 1;
        mesh_.ScaleFace(face, Vector3::one * stepTaper);
        previous = point;
        // The four sides stand before the cap. Two twigs that follow each other leave on different sides. The last step has none, since
        // a twig beside the tip would look like a fin.
        if (step % StepsBetweenForks == 0 && step + 1 < steps) forks.push_back(mesh_.Face(face - 1 - (side + int(forks.size())) % 4));
    }
    // A path of up to 2 units has a single step, so nothing was extruded that could carry twigs.
    if (steps < 2) return;

    Twig tip{.direction = path.TangentAt(1).Normalized(), .secondAxis = secondAxis, .length = 0.3f * path.Length()};
    GrowTwig(face, tip);
    for (auto& fork : forks) {
        // The tip's share of 0.7 leans a twig by about 35 degrees away from the normal of its
        // side, where that is at right angles to the tip.
        auto outwards = mesh_.FaceNormal(fork);
        GrowTwig(mesh_.IndexOfFace(fork), {.direction = (outwards + tip.direction * 0.7f).Normalized(),
                                           .secondAxis = secondAxis,
                                           .length = RandomRange(0.25f, 0.5f) * path.Length(),
                                           .girth = 0.8f});
    }
}

void RootGenerator::GrowTwig(int face, const Twig& twig) {
    constexpr float StepLength = 3;
    constexpr float EndGirth = 0.3f;
    // At least 2, since the taper below takes a root of degree steps - 1. A length of 10 gives 3
    // steps: the second and third each shrink the face to 0.548, which leaves 0.3 of the girth
    // after the first.
    int steps = std::max(Mathf::RoundToInt(twig.length / StepLength), 2);
    auto direction = twig.direction;
    for (int step = 0; step < steps; ++step) {
        face = ExtendLimb(face, direction, twig.length / float(steps), twig.secondAxis);
        mesh_.ScaleFace(face, Vector3::one * (step == 0 ? twig.girth : std::pow(EndGirth, 1 / float(steps - 1))));
        direction = (direction + RandomSignedVector3() * 0.6f).Normalized();
    }
}

void RootGenerator::RoundOff() {
    Refine({RandomRange(0.5f, 0.9f)});
    Refine({RandomRange(0.5f, 0.9f)});
    ApplyNoise(Gnarls());
    Smooth({0.5f});
    Bend();
}

Vector3 RootGenerator::VertexColour(const QuadVertex& vertex) {
    return NeutralTint + Vector3(0.01f, -0.02f, 0.02f) * ValueNoiseAt(vertex.position * 0.2f);
}

}
