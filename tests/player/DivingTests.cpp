#include "dives/DiveCamera.h"
#include "dives/DiveLooks.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/ScanTargets.h"
#include "engine/physics/Collider.h"
#include "scenes/controls/WorldControls.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/dives/SiteFish.h"
#include "state/stages/DiveStage.h"
#include "state/stages/StatePart.h"
#include "support/SceneGameFixture.h"
#include "world/hosts/HostContents.h"
#include "world/items/PlacedItem.h"

namespace game {
namespace {

using namespace engine;

/// Plays the dives of a staged game, through the controls that the screens call.
struct DivingTest : SceneGameFixture {
    DivingTest() {
        Games().Settings().mode = GameKind::Staged;
        Games().NewGame(OpeningScreen::Skip);
    }

    Ref<DiveStage> Dive(StageKind kind) {
        Game()->GetKindPart().SelectStage(kind, false);
        auto stage = As<DiveStage>(Game()->GetKindPart().FindStage(kind));
        stage->Activate();
        site = &SceneDiveSite::Of(*stage->GetRecord());
        WaitForSite();
        return stage;
    }
    void WaitForSite() {
        for (int frame = 0; frame < 300 && !site->HostReady(); ++frame) world.RunFrame(0.02f);
        EXPECT_TRUE(site->HostReady());
    }
    void LeaveSite() {
        manager->ShowDiveSite({});
        EXPECT_FALSE(site->GetHost());
    }
    Ref<ISceneCreature> FindFish(const TypedValue& species) const {
        for (auto& creature : site->GetHost()->Contents().Creatures())
            if (auto fish = As<SiteFish>(creature->GetHolder()); fish && fish->species == species) return creature;
        return {};
    }
    /// Keeps the fish before the diver.
    void Watch(const ISceneCreature& fish, float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) {
            const auto eye = fish.MidTransform().Position() + Vector3(0, 0, -2.5f * fish.GetSize() - 4);
            DiveCamera::Of(*manager).PlaceAt(eye, 0, 0);
            world.RunFrame(0.02f);
        }
    }

    void ShowSiteAgain() {
        LeaveSite();
        manager->ShowDiveSite(site);
        WaitForSite();
    }

    /// Returns the places of what is left to scan.
    std::vector<Vector3> ThingsToScan() const {
        std::vector<Vector3> places;
        auto& host = *site->GetHost();
        for (auto& item : host.Contents().SceneObjects())
            if (!item->Colliders().empty() && host.Targets().FindTarget(*item->Colliders()[0])) places.push_back(item->GetPosition());
        return places;
    }
    void ScanAt(const Vector3& place) {
        const auto ahead = Quaternion::Euler(80, 0, 0) * Vector3::forward;
        DiveCamera::Of(*manager).PlaceAt(place - ahead * 30, 80, 0);
        world.RunFrame(0.02f);
    }

    Ref<SceneDiveSite> site;
    WorldControls controls{services};
};

TEST_F(DivingTest, AFishIsFoundOnceItHasBeenObserved) {
    auto stage = Dive(StageKind::FirstDive);
    ASSERT_GE(stage->Species().size(), 4u);
    const auto species = stage->Species()[1]->GetIdentity();
    auto fish = FindFish(species);
    ASSERT_TRUE(fish);

    Watch(*fish, 0.2f);
    ASSERT_TRUE(controls.GetDiveSighting());
    EXPECT_EQ(controls.GetDiveSighting()->species, species);
    EXPECT_TRUE(controls.GetDiveSighting()->isInReach);
    EXPECT_EQ(controls.GetDiveSighting()->progress, 0) << "nothing is held";

    controls.SetObserving(true);
    Watch(*fish, 0.5f);
    EXPECT_GT(controls.GetDiveSighting()->progress, 0.1f);
    EXPECT_TRUE(stage->Goal().Observed().empty());
    for (int tenth = 0; tenth < 50 && stage->Goal().Observed().empty(); ++tenth) Watch(*fish, 0.1f);
    ASSERT_EQ(stage->Goal().Observed().size(), 1u);
    EXPECT_EQ(stage->Goal().Observed()[0].species, species);
    EXPECT_EQ(stage->Goal().Observed()[0].size, fish->GetSize());

    // watching the site leaves the diver's view whole
    controls.AnnounceUiMode(UiMode::DiveActivity);
    controls.AnnounceUiMode(UiMode::DiveMain);
    EXPECT_TRUE(manager->IsDiving());

    // what is observed goes, and then the site
    auto other = FindFish(stage->Species()[2]->GetIdentity());
    Watch(*other, 0.3f);
    site->GetHost()->RemoveCreature(other);
    world.RunFrame(0.02f);
    auto last = FindFish(stage->Species()[0]->GetIdentity());
    Watch(*last, 0.3f);
    LeaveSite();
    world.RunFrame(0.02f);
    EXPECT_FALSE(controls.GetDiveSighting());
    EXPECT_EQ(controls.GetDiveMap(), DiveMap());
    EXPECT_EQ(stage->Goal().Observed().size(), 1u);
}

TEST_F(DivingTest, ThingsAreScannedUntilNoneIsLeft) {
    auto stage = Dive(StageKind::SecondDive);
    auto& host = *site->GetHost();
    EXPECT_EQ(host.Looks().LookMode(), DiveLook::Scan);
    const auto things = ThingsToScan();
    const int total = int(things.size());
    ASSERT_GT(total, 0);
    EXPECT_EQ(stage->Goal().Scans(), (ScanRecord{{}, total}));
    EXPECT_EQ(controls.GetDiveMap().scannable.size(), things.size());

    for (auto& place : things) ScanAt(place);
    EXPECT_EQ(stage->Goal().Scans().Count(), total);
    EXPECT_EQ(host.GetActivityMode(), DiveActivity::Explore);
    EXPECT_EQ(host.Looks().LookMode(), DiveLook::Normal);
    EXPECT_TRUE(stage->IsFinished());

    // a finished stage is an ordinary dive
    ShowSiteAgain();
    EXPECT_EQ(site->GetHost()->Looks().LookMode(), DiveLook::Normal);
}

TEST_F(DivingTest, WhatWasScannedBeforeIsGoneOnALaterDive) {
    auto stage = As<DiveStage>(Game()->GetKindPart().FindStage(StageKind::SecondDive));
    stage->Goal().Restore({}, {.scanned = {0}, .total = 5});
    Dive(StageKind::SecondDive);
    EXPECT_TRUE(ThingsToScan().empty()) << "this site has a single one";
    EXPECT_EQ(stage->Goal().Scans(), (ScanRecord{{0}, 1}));
    EXPECT_TRUE(stage->IsFinished());
    EXPECT_EQ(site->GetHost()->Looks().LookMode(), DiveLook::Normal);
}

}
}
