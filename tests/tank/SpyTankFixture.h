/*
 * Lets a test read what a tank told its service. The fixture registers a content object holding
 * one kind of tank, and tanks made of that kind get a spy as their service. The logged
 * notifications are appended to one string per service, and TakeLog returns and empties it, so a
 * test sees only what happened since its last look. Everything is registered in the fixture's
 * constructor, so derived fixtures can create tanks in their member initialisers.
 */
#pragma once
#include "records/catalogue/KindSet.h"
#include "support/FakeContent.h"
#include "support/FakeLighting.h"
#include "support/FakeSteam.h"
#include "support/TankFixture.h"
#include <gtest/gtest.h>

namespace game {

/// The service of a tank, which logs some of its notifications, as in "ready;fish added;".
struct SpyTankService : FakeRecordService<ITankModel> {
    using ITankModel::CanAdd, ITankModel::OnAdded, ITankModel::OnRemoved, ITankModel::OnReplaced, ITankModel::OnChanged;

    // Claims a single kind, so a test can tell when a tank has passed the question on to its
    // service.
    bool Test(ItemKind kind) const override { return kind == ItemKind::PictureBackground; }
    // Tests set the verdict to see that the tank's fish list obeys it.
    SetCodes::AddCode CanAdd(const Fish&) const override { return fishVerdict; }
    void NotifyReady() override { log += "ready;"; }
    void OnValuePairChanged() override { log += "pair;"; }
    void OnColourValuesChanged() override { log += "colours;"; }
    // The words differ by whether the addition came with a context: Add(fish) logs "fish added;",
    // Buy(fish, tank) logs "fish placed;".
    void OnAdded(Fish&, const Ref<Shared>& context) override { log += context ? "fish placed;" : "fish added;"; }
    void OnRemoved(Fish&) override { log += "fish removed;"; }
    void OnReplaced(Fish&, Fish&) override { log += "fish replaced;"; }
    // Either side may be null, for an empty slot: taking the room out logs "room to none;".
    void OnChanged(Room* old, Room* room) override { log += std::string(old ? "room" : "none") + (room ? " to room;" : " to none;"); }

    ITankSceneModel& SceneModel() override { return *scene; }
    void SpanAdvanced(std::optional<TimeSpanKind>, std::function<void()>) override {}
    std::vector<Ref<KindSet>> KindSetsFor(FilteredList) const override {
        return {New<KindSet>(KindGroup::Fish, std::vector{ItemKind::Tetra})};
    }
    WaterEffect ComputeWaterEffect() const override { return {}; }
    int CountFishByName(const IIdentified&) const override { return 0; }
    int CountDecorationsByName(const IIdentified&) const override { return 0; }
    int CountRegulators() const override { return 0; }
    int RoomForFish() const override { return 0; }
    bool IsFishListFull() const override { return false; }
    bool HasRoomForExtras() const override { return false; }
    bool IsRoomStepBlocked() const override { return false; }
    PictureRule ImageRule(bool) const override { return {}; }
    bool StepsWrapAround() const override { return true; }

    std::string log;
    SetCodes::AddCode fishVerdict = SetCodes::AddCode::Ok;
    Ref<FakeSceneModel> scene = New<FakeSceneModel>();
};

/// The built-in content, but one kind of tank of its own, whose services are spies.
struct SpyTankFixture : testing::Test, TankFixture {
    // One content object answers for both interfaces, so modules and catalogue data come from the
    // same place.
    SpyTankFixture() {
        services.Register<IModuleContent<TankModule>, ICatalogue<TankData>>(tanks);
        services.Register<ISteamService>(steam);
        data->lighting = {.lamps = New<FakeLampDefinition>(), .bar = {.levelRange = {0, 1}}};
    }
    // The cast is unchecked. It holds only for tanks whose service came from the content object
    // below.
    static SpyTankService& ServiceOf(const ITank& tank) { return static_cast<SpyTankService&>(tank.GetService()); }
    /// Returns the log of the tank's service, and clears it.
    static std::string TakeLog(const ITank& tank) { return std::exchange(ServiceOf(tank).log, {}); }

    Ref<FakeContent<TankModule, SpyTankService>> tanks = New<FakeContent<TankModule, SpyTankService>>();
    // Declared after the content object, since its initialiser already uses that.
    Ref<TankData> data = tanks->Put("spy");
    Ref<FakeSteam> steam = New<FakeSteam>();
};

}
