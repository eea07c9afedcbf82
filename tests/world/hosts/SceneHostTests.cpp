/*
 * Checks how a scene host gathers the parts of its source, passes on coatings and receives
 * suspended particles. The first test lets four parts arrive in all combinations of early and
 * late, and expects one ready event after the last. The second records what reaches ApplyCoatings,
 * and the third follows the particle mesh from the showing of a tank to its removal.
 */
#include "engine/view/MeshFilter.h"
#include "support/WorldFixture.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/SuspendedParticles.h"
#include <bitset>

namespace game {
namespace {

using namespace engine;
using SceneHostTest = WorldFixture;

/// Announces a part in each of the four ways. Those in `atOnce` report during their announcement, the others when the test says.
struct FourPartTank : PlainSceneSource {
    explicit FourPartTank(std::bitset<4> atOnce) : atOnce(atOnce) {}

    Ref<GroundBuilder> CreateGround(int& pending, const ScenePartReadyHandler& ready) override {
        // Counted before Load, since Load may call ready at once and the host must already know of
        // the part.
        ++pending;
        Load(0, ready);
        return {};
    }
    void CreateParts(int& pending, const ScenePartReadyHandler& ready) override {
        ++pending;
        Load(1, ready);
    }
    // LoadParts gets no pending counter, so its part is announced by this count instead.
    int ExtraPartCount() const override { return 1; }
    Coroutine::Step LoadParts(const ScenePartReadyHandler& ready) override {
        Load(2, ready);
        return {};
    }
    Ref<ScenePart> CreateBackgroundWall(int& pending, const ScenePartReadyHandler& ready) override {
        ++pending;
        Load(3, ready);
        return {};
    }
    void Load(std::size_t part, const ScenePartReadyHandler& ready) {
        // Bit n of atOnce belongs to part n. A handler kept in late is called by the test, in an
        // order of its choosing.
        if (atOnce[part]) ready(nullptr);
        else late.push_back(ready);
    }
    auto ReadyCount() const { return std::ranges::count(events, "ready"); }

    std::bitset<4> atOnce;
    std::vector<ScenePartReadyHandler> late;
};

TEST_F(SceneHostTest, ReadyIsReportedOnceWheneverThePartsArrive) {
    // The 16 values cover each subset of the four parts, from all late (0) to all at once (15).
    for (unsigned atOnce = 0; atOnce < 16; ++atOnce) {
        SCOPED_TRACE(atOnce);
        auto tank = New<FourPartTank>(atOnce);
        auto& host = Show(tank);
        auto delivered = tank->atOnce.count();
        // Odd values deliver the late parts in reverse, so that the result cannot depend on the
        // order of arrival.
        if (atOnce % 2) std::ranges::reverse(tank->late);
        for (auto& ready : tank->late) {
            EXPECT_EQ(tank->ReadyCount(), 0);
            EXPECT_FALSE(host.AllPartsReady());
            // With atOnce = 5, parts 0 and 2 are there from the start, so the progress reads 0.5
            // before the third delivery and 0.75 before the last.
            EXPECT_EQ(host.GetLoadProgress(), float(delivered++) / 4);
            // A part that failed to load has no component.
            ready(delivered % 2 ? Add<ScenePart>() : nullptr);
        }
        EXPECT_TRUE(host.AllPartsReady());
        EXPECT_EQ(tank->ReadyCount(), 1);
        // A report beyond the fourth must not raise the ready event again.
        host.OnPartReady(nullptr);
        EXPECT_EQ(tank->ReadyCount(), 1);
    }
}

TEST_F(SceneHostTest, CoatingsAreScaledAndPassedOnOnlyWhileTheTankRunsOrTheWorldAsks) {
    struct CoatedHost : SceneHost {
        using SceneHost::Initialize;
        Bounds GetVolumeBounds() const override { return {{}, {30, 20, 20}}; }
        HostKind GetKind() const override { return HostKind::Tank; }
        void ApplyCoatings(std::span<const CoatingLayer> layers, float turbidity) override {
            // Turbidity comes first, followed by four weights for each layer, so the nine values
            // expected below stand for two layers.
            weights = {turbidity};
            for (auto& layer : layers)
                weights.insert(weights.end(), {layer.glassWeight, layer.fogWeight, layer.hardscapeWeight, layer.plantWeight});
        }
        std::vector<float> weights;
    };
    auto tank = New<PlainSceneSource>();
    tank->coatingValues = {1, 0.5f, 0.25f, 2, 0.5f, 1, 3};
    // An inactive source keeps the coatings from being applied, even on a direct refresh.
    tank->isActive = false;
    auto host = Add<CoatedHost>();
    host->Initialize(tank, 0.5f, {});
    host->Coatings().RefreshCoatings();
    EXPECT_THAT(host->weights, testing::IsEmpty());

    // With this flag the manager has the coatings applied although the source is still inactive.
    // No refresh is called here; running frames has to be enough.
    manager->liveCoatings = true;
    RunFrames(30);
    EXPECT_THAT(host->weights, testing::ElementsAre(3, 0.8f, 0.4f, 0.9f, 0.2f, 0.45f, 0, 0.6f, 0));
}

TEST_F(SceneHostTest, EachTankGetsSpecksByItsVolumeAndTakesThemAlong) {
    auto& particles = manager->GetSuspendedParticles();
    EXPECT_TRUE(particles.AreSuspendedParticlesHidden());
    auto& host = Show(New<PlainSceneSource>(Vector3(20, 20, 20)));
    EXPECT_FALSE(particles.AreSuspendedParticlesHidden());
    auto filters = FindObjectsOfType<MeshFilter>();
    std::erase_if(filters, [](auto& each) { return each->GetGameObject().name != "Suspended particles"; });
    auto filter = filters.at(0);
    // Kept so that the test can still ask whether this mesh is alive after the filter has received
    // another.
    auto mesh = filter->sharedMesh;
    // The tank holds 20 * 20 * 20 = 8000 cubic units, for which 40 specks of three vertices are
    // expected.
    EXPECT_EQ(mesh->VertexCount(), 3 * 40);
    // ClosestPoint gives back a point inside the tank unchanged, so the distance measures how far
    // a vertex sticks out.
    for (auto& vertex : mesh->Vertices()) EXPECT_LT(Vector3::Distance(host.ClosestPoint(vertex), vertex), 0.1f);

    // Building again must destroy the former mesh, as must showing no source at all.
    particles.BuildSuspendedParticles(host);
    EXPECT_FALSE(Alive(mesh));
    mesh = filter->sharedMesh;
    manager->ShowSource({});
    EXPECT_FALSE(Alive(mesh));
}

}
}
