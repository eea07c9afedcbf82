/*
 * Sets up the content, the fake services and the set that the wall tests share. The fakes only
 * record what they are told, so a test acts on a wall or coating and then reads the fake behind
 * it. Walls are made from a seed of their data, and since the data is shared, a test can change it
 * before the next wall is made.
 */
#pragma once
#include "modules/walls/WallBackgroundSet.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

namespace game {

inline constexpr engine::Color32 Red{255, 0, 0, 255}, Green{0, 255, 0, 255}, Blue{0, 0, 255, 128};
inline constexpr MountClass Back{1}, Side{2};

struct FakeWallCoatingService : FakeRecordService<IWallCoatingService> {
    void SetStrength(float value) override { strength = value; }
    float strength = 0;
};

struct FakeWallService : FakeRecordService<IWallBackgroundService> {
    void SetFirstColour(engine::Color32 colour) override { colours.first = colour; }
    void SetSecondColour(engine::Color32 colour) override { colours.second = colour; }
    // Keeps the plain pointers in the order of the calls; tests compare them as identities.
    void OnCoatingChanged(IWallCoatingService* old, IWallCoatingService* coating) override { coatingChanges.emplace_back(old, coating); }
    void OnPictureChanged(AssetSlotLoader&) override { ++pictureChanges; }
    WaterEffect ComputeWaterEffect() const override { return {}; }

    ColouredWall colours;
    std::vector<std::pair<IWallCoatingService*, IWallCoatingService*>> coatingChanges;
    int pictureChanges = 0;
};

/// One background of each kind for 20 coins, two coatings, and a set whose rule the test overrides.
struct WallFixture : testing::Test, GameFixture, IRecordListRule<WallBackgroundModule>, IRecordSetRule<WallBackgroundModule> {
    WallFixture() {
        // The list holds copies of the references, so these writes reach the shared data. Strength
        // 1 lies inside the range from 0.5 to 2.
        for (auto& data : {moss, rust}) {
            data->strengthRange = {0.5f, 2};
            data->defaultStrength = 1;
        }
        // Only the second colour gets a filter, which lets tests compare a filtered colour with an
        // unfiltered one.
        paint->colourOptions = {.defaults = {Red, Green}, .secondFilter = ColourMapping::FromBrightness(1)};
        rock->coatings = {moss, rust};
        rock->defaultCoating = moss;
    }
    Ref<WallBackgroundData> Put(std::string name, WallBackgroundKind kind) {
        auto data = backgrounds->Put(name, {AmountKind::Ten, 20});
        // The entry part of the identity follows from the kind, so both must be set from the same
        // value.
        data->identity = {IdentityKindsOf(kind).entry, name};
        data->kind = kind;
        return data;
    }
    WallBackgroundSeed SeedOf(const Ref<WallBackgroundData>& data, MountClass mountClass = Back) {
        return WallBackgroundSeed::Of(LinkTo(data), 0, mountClass);
    }
    WallCoating::Seed SeedOf(const Ref<WallCoatingData>& data) { return WallCoating::Seed::Of(LinkTo(data)); }
    Ref<WallBackground> Make(const Ref<WallBackgroundData>& data, MountClass mountClass = Back) {
        return New<WallBackground>(game, SeedOf(data, mountClass));
    }
    // The cast is unchecked. It holds because the backgrounds content below is created with
    // FakeWallService as its service type.
    static FakeWallService& ServiceOf(const Ref<WallBackground>& wall) { return static_cast<FakeWallService&>(wall->GetService()); }

    // The order of these members matters: the contents must exist before data is put into them,
    // and the constructor body needs all of the data.
    Ref<FakeContent<WallCoatingModule, FakeWallCoatingService>> coatings = AddContent<WallCoatingModule, FakeWallCoatingService>();
    Ref<FakeContent<WallBackgroundModule, FakeWallService>> backgrounds = AddContent<WallBackgroundModule, FakeWallService>();
    Ref<WallCoatingData> moss = coatings->Put("moss", {AmountKind::Ten, 30}), rust = coatings->Put("rust", {AmountKind::Ten, 40});
    Ref<WallBackgroundData> reef = Put("reef", WallBackgroundKind::Plain), paint = Put("paint", WallBackgroundKind::Coloured),
                            photo = Put("photo", WallBackgroundKind::Picture), rock = Put("rock", WallBackgroundKind::Modelled);
    // The fixture is passed twice, once as the list rule and once as the set rule.
    WallBackgroundSet walls{services, *this, *this};
};

}
