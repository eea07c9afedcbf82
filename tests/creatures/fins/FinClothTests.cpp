/*
 * Builds the fins of a fish as one cloth mesh and checks its layout, its motion behind the body
 * and its states: folded, attached, suspended, unseen and touching. Build prepares the fins,
 * samples them and hands the result to the cloth, once for each cloth. Cases then move the body,
 * step or update the cloth, and compare its vertices with a copy made at rest. That copy has to be
 * taken while the body stands unturned at the origin, where world space and body space are the
 * same.
 */
#include "creatures/fins/FinCloth.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/Camera.h"
#include "genome/body/BodyFixture.h"
#include "genome/body/FinPreparation.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/StillRig.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/Tetras.h"
#include "support/MeshCheck.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;

/// The fins of a fish that is 10 long and has one bone.
struct Fins : SceneTest {
    Fins() { design->Rebuild(); }

    void Build() {
        BodyDetail detail{.baseRings = 24, .ringsPerSize = 0};
        DesignBodySurface surface(*design);
        // The fins are prepared before the sampler is made from them, and the tests read their
        // layout only after Build.
        for (auto* fin : design->GetAllParts()) PrepareFin(*fin, surface, detail, 10);
        MeshSampler sampler(*design, surface, detail, 10, [](auto&) { return PartGenerators(); });
        cloth->Init({.sampler = sampler,
                     .profile = *New<RenderProfile>(),
                     .weightSource = StillRig(0.1f),
                     .bones = std::array{body},
                     .bindPoses = std::array{Matrix4x4::identity},
                     .body = body,
                     .isSuspended = [this] { return suspended; }});
    }
    /// Makes this the only fin. It has straight sides, of which the first and the last are its outer rays.
    void BuildOnly(FishPart fin, std::initializer_list<Vector2> corners) {
        fin.outline = Polyline(corners);
        fin.startParameter = fin.outline.SegmentBreakParameters()[1];
        fin.endParameter = fin.outline.SegmentBreakParameters()[2];
        // The region is taken from a fin of the old design, so this has to precede the line that
        // replaces the parts.
        fin.region = design->parts.front().region;
        design->parts = {fin};
        design->pectoralParts.clear();
        Build();
    }
    void Step(float seconds = 0.02f) {
        // StepIf is given no duration, so the world's frame has to set the time first.
        world.RunFrame(seconds);
        cloth->StepIf(true);
    }
    const std::vector<Vector3>& Vertices() const { return cloth->GetMesh()->Vertices(); }
    /// Returns how far the farthest vertex is from where the body would carry its place at rest.
    float Deviation(const std::vector<Vector3>& atRest) const {
        float farthest = 0;
        for (std::size_t i = 0; i < atRest.size(); ++i)
            farthest = std::max(farthest, Vector3::Distance(Vertices()[i], body->TransformPoint(atRest[i])));
        return farthest;
    }

    // Some tests change this design before they call Build, as the mesh is made from it there.
    Ref<FishDesign> design = DrawDesign(species::RubyTetra);
    Ref<Transform> body = New<GameObject>()->GetComponent<Transform>();
    Ref<FinCloth> cloth = Add<FinCloth>();
    bool suspended = false;
};

TEST_F(Fins, EveryKindIsATwoSidedGridInsideItsAtlasRegion) {
    Build();
    cloth->SetKindDirection(FinKind::MirroredPectoral, 1);
    cloth->FitBounds();
    auto& mesh = *cloth->GetMesh();
    EXPECT_TRUE(MeshCheck::IsSound(mesh));
    EXPECT_TRUE(MeshCheck::MirrorsItself(mesh));

    std::size_t vertex = 0;
    std::size_t springs = 0;
    for (auto* fin : design->GetAllParts()) {
        auto surfaces = fin->IsPaired() ? 2 : 1;
        auto& region = fin->region.outer;
        // With 4 columns and 3 rings, one surface has 3 * 8 = 24 springs and, for its two sides, 2
        // * 12 = 24 vertices. Paired fins have twice as many.
        springs += surfaces * (fin->layout.columnCount - 1) * (3 * fin->layout.ringCount - 1);
        for (int i = 0; i < 2 * surfaces * fin->layout.columnCount * fin->layout.ringCount; ++i) {
            auto uv = mesh.UVs(0).at(vertex++);
            // The region counts from the top and v from the bottom, hence the flip. The vertex
            // index runs on across fins, so the mesh has to hold them in the order of GetAllParts.
            EXPECT_TRUE(region.Contains(Vector2(uv.x, 1 - uv.y))) << int(fin->kind) << ": " << i;
        }
    }
    EXPECT_EQ(vertex, Vertices().size());
    EXPECT_EQ(springs, cloth->GetSim().SpringCount());
    EXPECT_THROW(Build(), InvalidOperationError);
    EXPECT_THROW(Add<FinCloth>()->SyncParticles(), NullReferenceError);
}

TEST_F(Fins, ASeamFillsAHollowInTheBackAndFacesAsItsFinDoes) {
    // Up is negative here. The back dips from -20 to -8 at x = 48, while the straight base of the
    // fin, from (34, -14) to (72, -17), passes there at about -15. Both its ends lie on the back,
    // so a gap of about 7 is left between them.
    design->sideOutline = Polyline({{100, 10}, {80, 20}, {20, 20}, {0, 0}, {20, -20}, {48, -8}, {80, -20}, {100, -10}});
    BuildOnly({.kind = FinKind::Dorsal}, {{34, -14}, {34, -40}, {72, -40}, {72, -17}});
    auto& mesh = *cloth->GetMesh();
    auto& layout = design->parts[0].layout;
    auto gridVertices = 2 * layout.ringCount * layout.columnCount;
    // The vertices beyond the grid are those of the seam.
    ASSERT_GT(mesh.VertexCount(), gridVertices);

    auto indices = mesh.Triangles();
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        auto corner = [&](std::size_t offset) { return Vertices()[indices[i + offset]]; };
        // The order of the corners gives the facing, and the normals of all three have to agree
        // with it, or a triangle would be lit from the wrong side.
        auto facing = Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0)).Normalized();
        for (std::size_t offset = 0; offset < 3; ++offset) EXPECT_THAT(mesh.Normals()[indices[i + offset]], IsCloseTo(facing));
    }
    // The texture's u runs along the body.
    for (int i = 0; i < gridVertices; ++i) EXPECT_GT(mesh.Tangents()[i].x, 0.9f) << i;
}

TEST_F(Fins, ShakenForAThousandStepsTheyStayAttachedAndNearTheirLengths) {
    Build();
    auto atRest = Vertices();
    auto indices = cloth->GetMesh()->Triangles();
    auto totalLength = [&](const std::vector<Vector3>& vertices) {
        float sum = 0;
        // One edge of each triangle is enough, and it doesn't matter if some count twice, since
        // only the ratio to the length at rest is used.
        for (std::size_t i = 0; i < indices.size(); i += 3) sum += Vector3::Distance(vertices[indices[i]], vertices[indices[i + 1]]);
        return sum;
    };
    float widestSwing = 0;
    for (int step = 0; step < 1000; ++step) {
        auto time = float(step) * 0.02f;
        body->SetPositionAndRotation({3 * std::sin(time * 3), std::sin(time * 7), 0}, Quaternion::Euler(0, 25 * std::sin(time * 9), 0));
        cloth->SetKindDirection(FinKind::Pectoral, std::sin(time * 11));
        // The value is raised for the first 20 of every 200 steps, and each 97th frame is a hitch
        // of five seconds, so stiffening and long frames meet the motion at varying moments.
        cloth->SetClothValue(step % 200 < 20 ? 50 : 0);
        Step(step % 97 == 0 ? 5 : 0.02f);
        ASSERT_THAT(Vertices()[0], IsCloseTo(body->TransformPoint(atRest[0])));
        ASSERT_NEAR(totalLength(Vertices()) / totalLength(atRest), 1, 0.3f) << step;
        widestSwing = std::max(widestSwing, Deviation(atRest));
    }
    EXPECT_TRUE(MeshCheck::IsSound(*cloth->GetMesh()));
    // Without this, fins that stay rigid would pass all the checks above.
    EXPECT_GT(widestSwing, 0.5f);

    cloth->SetKindDirection(FinKind::Pectoral, 0);
    for (int step = 0; step < 100; ++step) Step(0.1f);
    EXPECT_LT(Deviation(atRest), 0.25f);
}

TEST_F(Fins, TheyLookAlikeAtEveryFrameRateWhileTheFishDartsInACircle) {
    Build();
    const auto atRest = Vertices();
    float farthestAtFullSpeed = 0;
    // The highest rate comes first because its result is the measure for the others. At 3 frames a
    // second the body turns by one radian, or 10 units of its way, in each frame.
    for (float rate : {60.0f, 10.0f, 3.0f}) {
        float farthest = 0;
        for (int frame = 0; frame < int(3 * rate); ++frame) {
            const float turn = float(frame) / rate * 3;   // radians, at 30 centimetres a second
            body->SetPositionAndRotation({10 * std::sin(turn), 0, 10 * std::cos(turn)},
                                         Quaternion::Euler(0, 180 + turn * Mathf::Rad2Deg, 0));
            // The body has just jumped to the start of the circle. The particles are taken along
            // after it is placed, so that the jump doesn't count as motion.
            if (frame == 0) cloth->SyncParticles();
            Step(1 / rate);
            farthest = std::max(farthest, Deviation(atRest));
        }
        if (farthestAtFullSpeed == 0) farthestAtFullSpeed = farthest;
        EXPECT_LT(farthest, 1.3f * farthestAtFullSpeed) << rate << " frames a second";
        EXPECT_GT(farthest, 0.4f * farthestAtFullSpeed) << rate << " frames a second: they still trail";
    }
}

TEST_F(Fins, FoldingLaysAFinTowardsTheTailUnlessItIsUnfiled) {
    // This is the anal fin: it is missing from the folds below, and folding its kind moves
    // nothing.
    design->parts[2].unfiled = true;
    Build();
    EXPECT_THAT(cloth->Folds(), testing::ElementsAre(FinFold{FinKind::Dorsal}, FinFold{FinKind::Pelvic}, FinFold{FinKind::Pectoral},
                                                     FinFold{FinKind::MirroredPelvic}, FinFold{FinKind::MirroredPectoral}));
    // Earlier fins stay folded, so the sum is taken anew before each one, and the difference
    // belongs to the fin that has just moved. The mirrored pectoral goes the other way for the
    // same direction of 1.
    auto shiftByFolding = [&](FinKind kind) {
        auto sum = [&] { return std::accumulate(Vertices().begin(), Vertices().end(), Vector3()); };
        auto before = sum();
        cloth->SetKindDirection(kind, 1);
        cloth->FitBounds();
        return (sum() - before).x;
    };
    for (auto kind : {FinKind::Dorsal, FinKind::Pelvic, FinKind::MirroredPelvic, FinKind::Pectoral}) EXPECT_GT(shiftByFolding(kind), 0.1f);
    EXPECT_LT(shiftByFolding(FinKind::MirroredPectoral), -0.1f);
    EXPECT_EQ(shiftByFolding(FinKind::Anal), 0);
}

TEST_F(Fins, TheyGrowWithTheBody) {
    Build();
    auto atRest = Vertices();
    body->SetLocalScale({2, 2, 2});
    // The body's scale moves the roots, and the cloth has to be told separately to scale its
    // lengths.
    cloth->SetClothScale(2);
    Step();
    EXPECT_THAT(Vertices()[0], IsCloseTo(atRest[0] * 2));
    for (int step = 0; step < 100; ++step) Step(0.1f);
    // Twice the remainder allowed at the original size.
    EXPECT_LT(Deviation(atRest), 0.5f);
}

TEST_F(Fins, AreNotDrawnOutWhenTheFishIsSuspendedInTheMiddleOfItsWay) {
    Build();
    auto atRest = Vertices();
    Step(0.3f);
    body->SetPosition({-6, 0, 2});   // within the long frame in which it is suspended
    // Set after the body has moved about 6.3 but before the cloth steps, so the fins have to
    // arrive with it instead of trailing behind.
    suspended = true;
    Step(0.3f);
    EXPECT_LT(Deviation(atRest), 1);

    // the last bit of its way, which shows a frame later
    auto before = Vertices();
    body->SetPosition({-6.5f, 0, 2});
    for (int step = 0; step < 10; ++step) Step();
    // While suspended, the vertices are carried along by exactly the last 0.5, and ten more steps
    // don't let them swing.
    for (std::size_t i = 0; i < before.size(); ++i) EXPECT_THAT(Vertices()[i], IsCloseTo(before[i] - Vector3(0.5f, 0, 0)));
}

TEST_F(Fins, AttachedTheyAreStiffInTheBodysSpace) {
    Build();
    auto atRest = Vertices();
    auto bounds = cloth->GetMesh()->bounds;
    body->SetPositionAndRotation({30, 5, 0}, Quaternion::Euler(0, 70, 0));
    cloth->Attach();
    cloth->StepIf(false);
    cloth->UpdateWithBounds({});
    // Attached, the vertices are in the body's space, so they equal those at rest although the
    // body has moved and turned.
    EXPECT_THAT(Vertices().back(), IsCloseTo(atRest.back()));
    EXPECT_THAT(cloth->GetMesh()->bounds.extents, IsCloseTo(bounds.extents));

    // The parent is set without keeping the world place, so the cloth takes over the body's
    // transform. Detach has to undo that, as its vertices are in world space again.
    cloth->GetTransform().SetParent(body.Get(), false);
    cloth->Detach();
    EXPECT_EQ(cloth->GetTransform().LocalToWorldMatrix(), Matrix4x4::identity);
    EXPECT_LT(Deviation(atRest), 0.001f);
}

TEST_F(Fins, UnseenTheyRestAndThenAppearOnTheBody) {
    Build();
    auto atRest = Vertices();
    body->SetPosition({0, 0, 50});
    world.RunFrame(0.02f);
    cloth->UpdateWithBounds({body->Position(), {30, 30, 30}});
    // There is no camera yet, so the mesh isn't updated although the body is 50 away.
    EXPECT_EQ(Vertices(), atRest);

    Add<Camera>();
    world.RunFrame(0.02f);
    EXPECT_LT(Deviation(atRest), 0.001f);
    body->SetPosition({0, 1, 50});
    cloth->UpdateWithBounds({body->Position(), {30, 30, 30}});
    // They trail behind a move of 1, but not by much more than that move. The next one, of 199, is
    // too far to have been swum.
    EXPECT_THAT(Deviation(atRest), testing::AllOf(testing::Gt(0.1f), testing::Lt(1.2f)));
    body->SetPosition({0, 200, 50});
    cloth->UpdateWithBounds({body->Position(), {30, 30, 30}});
    EXPECT_LT(Deviation(atRest), 0.5f) << "a body that is put elsewhere takes them along";

    cloth->GetGameObject().SetActive(false);
    // Moved while inactive: no frame runs before the check, so activation itself has to bring the
    // fins to the body.
    body->SetPosition({9, 9, 90});
    cloth->GetGameObject().SetActive(true);
    EXPECT_LT(Deviation(atRest), 0.25f);
}

TEST_F(Fins, TheFarthestIsDrawnFirst) {
    Build();
    auto eye = New<GameObject>();
    cloth->SetViewer(eye->GetComponent<Transform>());
    for (float side : {-1.0f, 1.0f}) {
        eye->GetTransform().SetPosition({5, 0, 500 * side});
        cloth->Rebuild();
        auto indices = cloth->GetMesh()->Triangles();
        // The signs turn with the viewer: seen from z = 500, the first triangle has to be on the
        // negative side and the last on the positive one. Blending needs this order from back to
        // front.
        EXPECT_LT(Vertices()[indices.front()].z * side, 0);
        EXPECT_GT(Vertices()[indices.back()].z * side, 0);
    }
}

TEST_F(Fins, OnlyALongRayReportsAForeignCollider) {
    // A tenth of these units counts in the world. The front ray is 7.3 long with its tip at y = 9,
    // the rear one just 1.6 with its tip at 3. A stone near the root of the long ray or at the
    // short one isn't reported.
    BuildOnly({.kind = FinKind::Dorsal}, {{30, -17}, {30, -90}, {70, -30}, {70, -14}});
    auto stone = Add<SphereCollider>();
    stone->GetGameObject().SetLayer(RenderProfile().itemLayer);
    auto touchesAt = [&](const Vector3& position) {
        stone->GetTransform().SetPosition(position);
        // The frame lets physics take over the stone's new place before the contacts are looked
        // for.
        world.RunFrame(0.02f);
        cloth->UpdateContacts();
        return cloth->Folds()[0].touching;
    };
    EXPECT_TRUE(touchesAt({3, 8, 0}));
    EXPECT_FALSE(touchesAt({3, 2.5f, 0}));
    EXPECT_FALSE(touchesAt({7, 2.8f, 0}));
    cloth->SetOwnColliders({stone});
    EXPECT_FALSE(touchesAt({3, 8, 0}));
    // The top is now at 6, below the tip at 9. The stone still counts as the fish's own, so the
    // touch comes from the bounds alone.
    cloth->SetBounds({-100, -100, -100}, {100, 6, 100});
    EXPECT_TRUE(touchesAt({3, 8, 0})) << "it reaches above the surface";
}

}
}
