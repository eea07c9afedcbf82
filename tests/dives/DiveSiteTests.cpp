/*
 * Checks dive sites from the choice of a template to leaving the water. Dive shows the site that a
 * driver names and returns its host, whose ground, targets, zones, looks and probes are then
 * examined. BuiltInSite runs one broad test over the sites that come with the game, while DiveSite
 * puts a single bare template into the shared catalogue, so that positions can be worked out by
 * hand. A test changes that template before it dives, because the host is built from it.
 */
#include "dives/DiveEnclosure.h"
#include "dives/DiveLooks.h"
#include "dives/ScanTargets.h"
#include "dives/SurfaceViewEmitter.h"
#include "dives/shoals/ShoalMover.h"
#include "dives/shoals/ShoalSpawner.h"
#include "dives/stock/DiveSites.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/ReflectionProbe.h"
#include "rendering/ShaderNames.h"
#include "support/DiveFixture.h"
#include "support/PlainCreature.h"
#include "world/ShaderGlobals.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/EmptySceneHost.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostProbes.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/furnishing/HostFurnishing.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/items/ModelLibrary.h"

namespace game {
namespace {

using namespace engine;

// The tolerance is a distance over all three axes together, which leaves room for rounding in
// positions of several hundred.
bool IsClose(const Vector3& a, const Vector3& b) { return Vector3::Distance(a, b) < 0.01f; }

// The built-in sites

struct BuiltInSite : DiveFixture, testing::WithParamInterface<int> {
    /// All that a seed decides, as text.
    static std::string Description(const SceneHost& host) {
        // Hexadecimal floats keep every bit, so two descriptions match only if the numbers are
        // exactly equal.
        std::ostringstream text;
        text << std::hexfloat << GroundBelow(host, {70, 0, 30});
        for (auto& item : host.Contents().SceneObjects()) {
            auto position = item->GetPosition();
            text << "\n" << item->GetGameObject().name << item->Size() << position.x << position.y << position.z;
        }
        return text.str();
    }
    Ref<CountingDiveDriver> Scanner() const {
        auto driver = New<CountingDiveDriver>(GetParam());
        driver->scans = true;
        return driver;
    }
};

TEST_P(BuiltInSite, IsTheSameEachTimeHoldsItsDiverAndHasATargetToScanOnce) {
    // The text is taken before the next dive replaces the host. The second dive gets a driver of
    // its own, so that its counts start from zero.
    auto first = Description(Dive(Scanner()));
    auto driver = Scanner();
    auto& host = Dive(driver);
    EXPECT_EQ(Description(host), first);
    EXPECT_EQ(driver->readyCount, 1);
    ExpectInWater(host, Diver().Body().Position());
    // Positions are drawn at random, so 50 are tried of each kind; value() throws if a site has no
    // such zone.
    for (auto kind : {InterestKind::RoamingZone, InterestKind::SmallFishZone})
        for (int draw = 0; draw < 50; ++draw) ExpectInWater(host, host.Interests().RandomInterestPosition(kind).value());

    ASSERT_EQ(host.Targets().GetTargetCount(), 1);
    auto target = host.Contents().SceneObjects().front();
    // The diver hangs 40 above the target and looks steeply down. At a pitch of 80 the line of
    // sight passes about 7 to the side of the target's position, so the scan doesn't depend on a
    // perfect aim.
    Diver().PlaceAt(target->GetPosition() + Vector3::up * 40, /*pitch*/ 80, /*yaw*/ 0);
    RunFrames(3);
    EXPECT_EQ(driver->scanCount, 1);
    EXPECT_FALSE(Alive(target));
    // The one target is done, so the look has gone back to normal by itself.
    EXPECT_EQ(host.Looks().LookMode(), DiveLook::Normal);

    // The diver is driven against the ground from 30 above it, and against the surface from 30
    // below.
    for (auto [start, push] : {std::pair(GroundBelow(host, {}) + 30, -200.0f), std::pair(host.GetSurfaceHeight() - 30, 200.0f)}) {
        Diver().PlaceAt({0, start, 0}, 0, 0);
        driver->move = {0, push, 0};
        RunFrames(15);
        // The product is positive when the diver moved the way it was pushed: down with -200 or up
        // with 200.
        EXPECT_GT((Diver().Body().Position().y - start) * push, 0);
        ExpectInWater(host, Diver().Body().Position());
    }
}

// The last value, -1, is no known kind and stands for the default template.
INSTANTIATE_TEST_SUITE_P(Kinds, BuiltInSite, testing::Values(0, 1, 2, 3, 4, 5, 6, 7, DiveSiteTemplateCatalog::SpecialKind, -1));

// A bare site

struct DiveSite : DiveFixture {
    // The members declared further down have their initial values before this body runs. With one
    // template in the list, a dive of kind 0 gets this site whatever its seed. Its height of 300
    // puts the surface at 150.
    DiveSite() {
        auto sand = GroundMaterialRegistry::Instance()->TryGet("FineSand");
        site->seed = 5;
        site->height = 300;
        site->groundEntries = {{.firstSource = sand, .secondSource = sand, .heightHigh = 10}};
        site->normalLook = {.clearDistance = 20, .fogDistance = 180, .firstColour = {0.2f, 0.6f, 0.9f}, .secondColour = {0, 0.1f, 0.3f}};
        site->scanLook = {.clearDistance = 10, .fogDistance = 80, .absorption = {0.1f, 0.2f, 0.3f}};
        catalogue->GetEntry(0).templates = {site};
    }
    // Destroyed objects may still be listed among the roots, so only live ones are counted.
    static int LiveRootCount() {
        return int(std::ranges::count_if(World::Current().RootObjects(), [](auto& root) { return Alive(root); }));
    }

    Ref<DiveSiteTemplateCatalog> catalogue = DiveSiteTemplateCatalog::Instance();
    Ref<SceneSettings> site = New<SceneSettings>();
    Ref<CountingDiveDriver> driver = New<CountingDiveDriver>(0);
};

TEST_F(DiveSite, TheFullSitesNameOnlyWhatExists) {
    auto keys = ModelLibrary::GetInstance()->GetModelKeys();
    auto expectModel = [&](const std::string& key) { EXPECT_THAT(keys, testing::Contains(key)); };
    auto expectDressings = [](const GroundScatterBrush& brush) {
        // An empty reference in a brush means that a dressing was named which doesn't exist.
        EXPECT_TRUE(std::ranges::all_of(brush.candidates, [](auto& kind) { return bool(kind); }));
    };
    for (auto& list : CreateDiveSites()) {
        for (auto& settings : list.templates) {
            std::ranges::for_each(settings->groundPlacements, expectDressings);
            for (auto& rule : settings->rules) {
                expectDressings(rule.decoration);
                // A candidate is a model key, a source with several names or a composite with
                // parts. One of the three checks below applies, as get_if gives null for the
                // others. Each rule needs at least one candidate for front() to be valid.
                auto& candidate = rule.candidates.front();
                if (auto key = std::get_if<std::string>(&candidate)) expectModel(*key);
                if (auto source = std::get_if<ModelSource>(&candidate)) std::ranges::for_each(source->names, expectModel);
                if (auto composite = std::get_if<Ref<CompositeDefinition>>(&candidate))
                    for (auto& part : (*composite)->parts) expectModel(part.key);
            }
        }
    }
}

TEST_F(DiveSite, TheSeedPicksAVariantAndAListOfOneSuitsAnySeed) {
    for (int seed : {INT_MIN, -1, 0, 1, INT_MAX}) EXPECT_EQ(catalogue->TryPick(0, seed)->settings, site);
    auto& templates = catalogue->GetEntry(0).templates;
    templates.insert(templates.end(), {New<SceneSettings>(), New<SceneSettings>(), New<SceneSettings>()});
    // A negative seed takes the first template. The others share the rest in turn, at 1 + seed %
    // 3: the seed 2 gives 3, and the seed 3 starts again at 1.
    for (auto [seed, index] : {std::pair(-5, 0u), {0, 1u}, {1, 2u}, {2, 3u}, {3, 1u}, {4, 2u}})
        EXPECT_EQ(catalogue->TryPick(0, seed)->settings, templates[index]) << seed;

    // Kinds without an entry of their own fall back to the default template and have no category.
    for (int kind : {8, -1, 499}) {
        EXPECT_EQ(catalogue->TryPick(kind, -1)->settings, catalogue->GetDefaultTemplate());
        EXPECT_FALSE(DiveSiteTemplateCatalog::GetKindCategory(kind));
    }
    EXPECT_NE(catalogue->TryPick(500, -1)->settings, catalogue->GetDefaultTemplate());
    EXPECT_EQ(DiveSiteTemplateCatalog::GetKindCategory(3), DiveSiteCategory::FreshWater);
    for (int kind : {4, 7, 500}) EXPECT_EQ(DiveSiteTemplateCatalog::GetKindCategory(kind), DiveSiteCategory::SaltWater);
}

// Each round leaves a dive after a different number of frames, from 0 to 5, so that the build is
// cut short at different steps. Afterwards the roots, the shoals, the active scene and the physics
// mode must be as they were.
TEST_F(DiveSite, LeavingAtAnyStepOfTheBuildLeavesNothingBehind) {
    site->rules = {{.candidates = {"Pot"}, .count = 1, .scaleMin = 0.02f, .scaleMax = 0.02f, .noSimulation = true}};
    auto roots = LiveRootCount();
    auto scene = world.scenes.GetActiveScene();
    auto leftABuild = false;
    for (int frames = 0; frames < 6; ++frames) {
        auto leaving = New<CountingDiveDriver>(0);
        manager->ShowDiveSite(leaving);
        RunFrames(frames);
        // A weak reference, so that the test itself doesn't keep the host alive.
        WeakRef<SceneHost> host = manager->CurrentHost();
        auto hadHost = Alive(host);
        leftABuild |= hadHost && host->Furnishing().IsBuilding();
        // The swarm gives the host something extra to clear away when the diver leaves.
        if (hadHost) As<DiveSiteSceneHost>(host.Lock())->SpawnSwarm();
        auto readyCount = leaving->readyCount;
        manager->ShowSource({});
        RunFrames(3);

        EXPECT_FALSE(Alive(host) || manager->CurrentHost()) << frames;
        // The flag counts as 0 or 1: the driver hears of the clearing once if there was a host,
        // and not at all if the dive ended before one existed.
        EXPECT_EQ(leaving->clearedCount, hadHost) << frames;
        EXPECT_EQ(leaving->readyCount, readyCount) << frames;
        EXPECT_EQ(LiveRootCount(), roots) << frames;
        EXPECT_TRUE(ShoalSpawner::Instance()->Shoals().empty());
        EXPECT_EQ(world.scenes.GetActiveScene(), scene);
        EXPECT_EQ(Physics::GetSimulationMode(), SimulationMode::FixedUpdate);
    }
    // Without a round that really interrupted a build, the test would pass without having tried
    // its main case.
    EXPECT_TRUE(leftABuild);
}

TEST_F(DiveSite, AGroundThatFailsToLoadStillEndsTheLoading) {
    expectedError = "ground/Missing";
    site->groundEntries[0].firstSource = New<GroundMaterial>();
    // The key is the expected text as well, so the error has to name the texture that could not be
    // found.
    site->groundEntries[0].firstSource->textureKey = expectedError;
    EXPECT_EQ(Dive(driver).GetLoadProgress(), 1);
}

TEST_F(DiveSite, TheUsualSetupHasAGridOfProbesAndAShellNearItsWalls) {
    site->seed = -7;
    site->groundEntries.resize(3, site->groundEntries[0]);
    auto& host = Dive(driver);
    // The three entries are equal copies, so only the address tells which was picked. The seed -7
    // leads to entry 1, as 7 % 3 does.
    EXPECT_EQ(&host.GetGroundEntry(), &site->groundEntries[1]);
    EXPECT_EQ(host.Boundary().Colliders().size(), 6u);
    EXPECT_TRUE(ShoalSpawner::Instance()->Shoals().empty());
    // The surface reaches 200 beyond the walls, which stand at 500.
    EXPECT_TRUE(IsClose(host.Enclosure().GetSurface()->WorldBounds().Max(), {700, 150, 700}));

    auto& probes = host.Probes().ReflectionProbes();
    ASSERT_EQ(probes.size(), 25u);
    // The 25 probes form a grid of 5 by 5, 200 apart and starting at -400. The second one has
    // moved along z, so z runs fastest.
    EXPECT_TRUE(IsClose(probes[1]->GetTransform().Position(), {-400, 0, -200}));
    host.BeforeProbeRender(false);
    // The size is 0 while probes are rendered and must come back when the content changes.
    EXPECT_EQ(probes[1]->size, Vector3::zero);
    host.OnContentChanged();
    EXPECT_EQ(probes[1]->size, Vector3(300, 300, 300));

    // The shell appears once the viewer is within 50 of a side wall, at 450 or beyond. Height
    // doesn't count: 149 is just below the surface, yet the shell stays hidden.
    for (auto [viewer, shown] : {std::pair(Vector3(-450, 0, 0), true), {{-449.9f, 149, 449.9f}, false}, {{0, 0, 470}, true}}) {
        host.Enclosure().UpdateShell(viewer);
        EXPECT_EQ(host.Enclosure().GetShell()->GetGameObject().IsActiveSelf(), shown);
    }
}

TEST_F(DiveSite, TheAlternateSetupHasOneProbeATriggerAndShoalsThatPause) {
    site->alternateSetup = true;
    auto& host = Dive(driver);
    EXPECT_EQ(host.Probes().ReflectionProbes().size(), 1u);
    // The seventh collider comes after the six of the usual setup and is a trigger, so it reports
    // bodies and doesn't stop them.
    ASSERT_EQ(host.Boundary().Colliders().size(), 7u);
    EXPECT_TRUE(host.Boundary().Colliders().back()->IsTrigger());

    auto& shoals = ShoalSpawner::Instance()->Shoals();
    ASSERT_EQ(shoals.size(), 20u);
    for (auto paused : {true, false}) {
        manager->Options().SetPaused(paused);
        auto before = shoals.back()->GetTransform().Position();
        RunFrames();
        // Paused shoals must stay exactly where they are, and once released they must move within
        // a single frame.
        EXPECT_EQ(shoals.back()->GetTransform().Position() == before, paused);
    }
}

TEST_F(DiveSite, ALookIsBlendedInOverNinetyFramesAndATankEndsTheOpenWater) {
    auto& looks = Dive(driver).Looks();
    auto publishedDistance = [] { return Shader::Globals().GetFloat(ShaderGlobals::FogDistance); };
    EXPECT_EQ(publishedDistance(), 180);
    looks.SetLook(DiveLook::Scan);
    RunFrames();
    // The first frame covers 5 of the 100 between 180 and 80. Even steps over ninety frames would
    // give about 178.9, so the blend starts fast and slows down.
    EXPECT_FLOAT_EQ(publishedDistance(), 175);
    RunFrames(88);
    // That makes 89 frames. The ninetieth ends the blend, and the look is then exactly the target
    // and not merely close to it.
    EXPECT_TRUE(looks.IsInTransition());
    RunFrames();
    EXPECT_EQ(looks.GetCurrentLook(), site->scanLook);
    EXPECT_EQ(Shader::Globals().GetVector(ShaderGlobals::WaterAbsorption), Vector4(0.1f, 0.2f, 0.3f, 0));
    // Factors outside 0 to 1 are clamped, so a blend can't overshoot either look.
    EXPECT_EQ(EnvironmentSettings::Lerp(site->normalLook, site->scanLook, -1), site->normalLook);
    EXPECT_EQ(EnvironmentSettings::Lerp(site->normalLook, site->scanLook, 2), site->scanLook);

    EXPECT_TRUE(Shader::Globals().IsKeywordEnabled(ShaderKeywords::DiveWater));
    Show();
    EXPECT_FALSE(Shader::Globals().IsKeywordEnabled(ShaderKeywords::DiveWater));
    EXPECT_FALSE(Diver().IsCameraEnabled());
}

TEST_F(DiveSite, TargetsExistUnderTheScanLookAndTheLastOneEndsIt) {
    auto listed = [](float x) { return ExplicitPlacement{.position = {x, 0, 250}, .scale = 10}; };
    site->rules = {
        {.kind = PlacementKind::ScanTarget, .candidates = {"Pot"}, .explicitPlacements = {listed(-250), listed(0), listed(250)}}};
    EXPECT_TRUE(Dive(driver).Contents().SceneObjects().empty());

    driver->scans = true;
    // The driver turns down the middle one of the three placements, so targets remain at x -250
    // and 250.
    driver->refusedPlacement = 1;
    auto& host = Dive(driver);
    auto& targets = host.Targets();
    auto items = host.Contents().SceneObjects();
    ASSERT_EQ(items.size(), 2u);
    // The item is a target already; registering it again must not count it twice.
    targets.RegisterTarget(items[0]);
    std::array<Vector3, 3> places;
    int count = 0;
    // The span has to match the number of targets: 2 places are accepted and 3 are not, but the
    // count is reported either way.
    EXPECT_TRUE(targets.GetTargetPositions(std::span(places).first(2), count));
    EXPECT_FALSE(targets.GetTargetPositions(places, count));
    EXPECT_EQ(count, 2);
    // Positions are given as shares of the volume: 250 on an axis from -500 to 500 is 0.75.
    EXPECT_TRUE(IsClose(places[1], {0.75f, 0.75f, 0.5f}));

    auto isLit = [](const Ref<PlacedItem>& item) {
        auto material = item->Visual()->GetComponent<MeshRenderer>()->SharedMaterial();
        return material->IsPassEnabled(*material->GetShader()->FindPass(ShaderPasses::Highlight));
    };
    targets.SetFocus(items[0], 0.5f);
    // At equal strength the later item takes over the focus, and the first one goes dark. A
    // strength of 0.01 is too weak and drops the focus altogether.
    targets.SetFocus(items[1], 0.5f);
    EXPECT_TRUE(driver->inFocus && isLit(items[1]) && !isLit(items[0]));
    targets.SetFocus(items[1], 0.01f);
    EXPECT_FALSE(driver->inFocus || isLit(items[1]));

    auto collider = items[0]->Colliders().front();
    EXPECT_EQ(targets.FindTarget(*collider), items[0]);
    targets.CompleteScan(items[0]);
    // A second report of the same item is ignored, so the driver hears of it once.
    targets.CompleteScan(items[0]);
    EXPECT_EQ(driver->scanCount, 1);
    EXPECT_FALSE(host.IsTargetCollider(*collider));
    // One target is left, so the scan look stays; completing the last one ends it.
    EXPECT_EQ(host.Looks().LookMode(), DiveLook::Scan);
    targets.CompleteScan(items[1]);
    EXPECT_EQ(host.Looks().LookMode(), DiveLook::Normal);
    EXPECT_EQ(targets.Scanned(), (std::vector{0, 1}));

    // a later dive, on which some are known already
    auto& later = Dive(driver);
    // The list may hold -1 and the same index twice without harm. The target at x -250 is left,
    // and since something remains to be scanned, the scan look stays on.
    later.Targets().RestoreScanned(std::array{-1, 1, 1, 2});
    EXPECT_EQ(later.Contents().SceneObjects().size(), 1u);
    later.Targets().GetTargetPositions(places, count);
    EXPECT_EQ(count, 1);
    EXPECT_TRUE(IsClose(places[0], {0.25f, 0.75f, 0.5f}));
    EXPECT_EQ(later.Looks().LookMode(), DiveLook::Scan);
}

TEST_F(DiveSite, ACreatureGetsTheZoneForItsSizeOrElseTheOther) {
    struct Roamer : PlainCreature {
        void EnterZone(const Ref<InterestPoint>& entered) override { zone = entered; }
        Ref<InterestPoint> zone;
    };
    // The first zone keeps its defaults. The second is given in shares of the volume, with extents
    // that count from its centre: x is -250 with 100 to each side, y is 0 with 30, and z is 500
    // with 100.
    site->zones = {{}, {.centre = {0.25f, 0.5f, 1}, .extents = {0.1f, 0.1f, 0.1f}, .kind = InterestKind::SmallFishZone}};
    auto& host = Dive(driver);
    // A new creature for each call starts without a zone, so an empty result means that none was
    // assigned.
    auto zoneFor = [&](float size) {
        auto roamer = Add<Roamer>();
        roamer->size = size;
        host.AddCreature(roamer);
        return roamer->zone;
    };
    // The point closest to a far corner is the zone's own upper corner, which tells the zones
    // apart. A size of 30 gets the large one and 29 the small one, whose corner is {-250 + 100,
    // 30, 500 + 100}.
    EXPECT_TRUE(IsClose(zoneFor(30)->ClosestPoint(Vector3::one * 1000), {500, 150, 500}));
    EXPECT_TRUE(IsClose(zoneFor(29)->ClosestPoint(Vector3::one * 1000), {-150, 30, 600}));
    host.Interests().RemoveInterestKind(InterestKind::RoamingZone);
    EXPECT_TRUE(zoneFor(30)->HasKind(InterestKind::SmallFishZone));
    host.Interests().ClearInterestPoints();
    EXPECT_FALSE(zoneFor(30));
}

TEST_F(DiveSite, AnswersForItsVolumeItsWaterAndTheDiversView) {
    auto& host = Dive(driver);
    EXPECT_FLOAT_EQ(host.GetRegion({.reach = 1}).Max().x, 500);
    EXPECT_FLOAT_EQ(host.GetRegion({.reach = 1, .wideArea = true}).Max().x, 575);
    // The phase is 10 sin(t + x + y + z), and the strength at least 1.
    auto seconds = manager->TimeVector().y;
    // Setting y to minus the time takes the time out of the phase. Here 1 - 1 leaves the sine of
    // 0, so the phase is 0; in the next line the sine of a quarter turn gives the full 10.
    EXPECT_TRUE(IsClose(host.GetFlowAt({1, -seconds, -1}), {0, 0, 1}));
    EXPECT_TRUE(IsClose(host.GetFlowAt({0, -seconds, Mathf::PI / 2}), {-0.544f, 0.420f, 0.393f}));

    Diver().PlaceAt({250, 50, -250}, /*pitch*/ 90, /*yaw*/ 0);
    EXPECT_TRUE(IsClose(host.GetCameraForward(), Vector3::down));
    // The map shows x and z as shares of the volume: (250 + 500) / 1000 = 0.75 and (-250 + 500) /
    // 1000 = 0.25.
    EXPECT_EQ(host.GetCameraMapPosition(), Vector2(0.75f, 0.25f));
    EXPECT_NEAR(host.GetViewBounds().Max().y, 150, 0.01f);
    EXPECT_NEAR(host.GetViewBounds().Min().y, -100, 0.1f);

    auto empty = Add<EmptySceneHost>();
    empty->RebuildCurrentField();
    // A host without a site still answers, with still water and no free pose.
    EXPECT_EQ(empty->GetFlowAt({1, 2, 3}), Vector3::zero);
    EXPECT_FALSE(empty->FindFreePose({}));
}

TEST_F(DiveSite, SpecksAppearWhereTheViewMeetsTheSurfaceUnlessTheDiverIsDeep) {
    auto& host = Dive(driver);
    auto emitter = host.GetGameObject().GetComponentsInChildren<SurfaceViewEmitter>().at(0);
    auto& particles = emitter->Particles();
    Diver().GetCamera().fieldOfView = 90;
    Diver().GetCamera().SetAspect(1);
    // The view's top corners meet the surface 50 ahead and 50 to each side.
    Diver().PlaceAt({0, 100, 0}, 0, 0);
    emitter->Update();
    // The shape's position is local to the particle object, so it is turned into world space
    // first. The area lies 1 above the surface and is centred 50 beyond the line where the corners
    // meet it.
    EXPECT_TRUE(IsClose(particles.GetTransform().TransformPoint(particles.shape.position), {0, 151, 100}));
    EXPECT_TRUE(IsClose(particles.shape.scale, {150, 150, 1}));
    EXPECT_NEAR(particles.emission.rateOverTime, 145.45f, 0.1f);

    Diver().PlaceAt({0, 50, 0}, 0, 0);
    emitter->Update();
    // With the surface 100 above the diver, nothing is emitted.
    EXPECT_EQ(particles.emission.rateOverTime, 0);
    // A level ray never reaches another height, and the zero vector stands for no hit.
    EXPECT_EQ(SurfaceViewEmitter::RayAtHeight(Ray({1, 2, 3}, Vector3::right), 5), Vector3::zero);
}

}
}
