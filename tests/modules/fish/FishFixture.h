/*
 * Prepares a game in which fish can be kept and bred without their real service. Species go into
 * the catalogue, fish made from them get a FakeFishService, and a test steers that service by
 * setting its verdict or breeding and then reads back the size and slots it was given. The game is
 * replaced by one that can look up bred species, which happens after all members are built.
 */
#pragma once
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/BredSpeciesLinks.h"
#include "modules/fish/FishSet.h"
#include "support/FakeTank.h"
#include "support/GameFixture.h"

namespace game {

/// Remembers what its fish told it. Every check returns `verdict`.
struct FakeFishService : FakeRecordService<IFishService> {
    void SetSize(float value) override { size = value; }
    int SlotCount() const override { return 8; }
    ColourSlotEntry SlotAt(std::uint8_t slot) const override { return {.slot = slot, .weight = 1}; }
    std::vector<ColourSlotEntry> RandomSlots(std::int32_t) const override { return {}; }
    ChangeStatus CheckSlots(std::span<const ColourSlotEntry>) const override { return verdict; }
    ChangeStatus SetSlots(std::span<const ColourSlotEntry> entries) override {
        // The span doesn't own its entries, so they are copied to be readable after the call.
        slots.assign(entries.begin(), entries.end());
        return ChangeStatus::Done;
    }
    ChangeStatus CheckBreed(const IFishService&) const override { return verdict; }
    Breeding Breed(const IFishService&) override { return breeding; }
    ChangeStatus CheckStage(StageCode, float) const override { return verdict; }
    ChangeStatus ApplyStage(StageCode, float) override { return ChangeStatus::Done; }
    WaterEffect ComputeWaterEffect() const override { return {}; }

    // SetSlots and ApplyStage don't look at this and return Done, so a refusal has to come from
    // the check before them.
    ChangeStatus verdict = ChangeStatus::Done;
    Breeding breeding;
    float size = 0;
    std::vector<ColourSlotEntry> slots;
};

/// A game with two species, a tank of 100 litres in which they measure 2 to 6, and its set of fish.
struct FishFixture : GameFixture, IRecordListRule<FishModule>, IRecordSetRule<FishModule> {
    struct BreedingGame : Game {
        using Game::Game;
        Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue& species) override { return bredSpecies.Find(species); }
        BredSpeciesLinks bredSpecies{*this};
    };

    // Runs after the member initialisers below, so none of them may count on the BreedingGame.
    FishFixture() { game = New<BreedingGame>(services); }

    Ref<FishData> AddSpecies(std::string name, int price = 0) {
        auto species = catalogue->Put(std::move(name), {AmountKind::Ten, price});
        // Sizes refer to 50 litres, so a tank of 100 doubles them: 1 to 3 becomes 2 to 6, and the
        // initial 2 becomes the 4 that NewFish uses.
        species->size = {.range = {1, 3}, .initial = 2, .referenceLitres = 50};
        return species;
    }
    /// Adds a cross of guppy and barb.
    Ref<FishData> AddBredSpecies() {
        auto species = AddSpecies("");
        species->identity = {IdentityKind::BredSpecies, "mix"};
        // Reads both parents, so they must be in place before this is called.
        species->parents = {guppy->identity, barb->identity};
        return species;
    }
    Ref<Fish> NewFish(const FishValues& values = {.size = 4}) { return New<Fish>(game, FishSeed({LinkTo(guppy), values}), tank->shape); }
    // The cast holds for fish whose species come from this catalogue, which is registered with
    // FakeFishService.
    static FakeFishService& ServiceOf(const Ref<Fish>& fish) { return static_cast<FakeFishService&>(fish->GetService()); }

    // Members are built in the order of declaration, and AddSpecies puts into the catalogue, so
    // this must stay above guppy and barb.
    Ref<FakeContent<FishModule, FakeFishService>> catalogue = AddContent<FishModule, FakeFishService>();
    Ref<FishData> guppy = AddSpecies("guppy", 10), barb = AddSpecies("barb", 20);
    Ref<FakeTank> tank = New<FakeTank>();
    FishSet set{services, *this, *this};
};

}
