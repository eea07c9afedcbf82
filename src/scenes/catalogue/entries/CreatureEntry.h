#pragma once
#include "modules/fish/FishData.h"
#include "scenes/catalogue/entries/SceneEntry.h"

namespace game {

class FishDesign;
class PrefabEntry;
struct HabitatSettings;

/// The registry that a creature comes from.
enum class CreatureSource : std::uint8_t { Design, Walker, Swimmer };

/// What the catalogue's species and the bred ones share. `Key()` is the creature's name in its registry.
struct SceneSpecies : SceneEntry<FishData> {
    /// Tests for one of the species' types of water, or for its kind.
    bool Test(ItemKind tested) const override;
    /// Every variant has the same picture.
    Ref<engine::Texture> GetPicture(int choice) const override;
    /// How a portrait turns the creature's model to show its side. A fish from a design shows it anyway.
    engine::Vector3 PortraitAngles() const;

    float LimitSize(float requested, const VesselSize& vessel) const override;
    std::optional<VesselShape> SmallestVesselFor(float length) const override;

    /// Returns null unless the source is Design.
    Ref<FishDesign> GetDesign() const;
    /// Returns the `WalkerEntry` or the swimmer's definition; null if the source is Design.
    Ref<PrefabEntry> GetPrefab() const;

    CreatureSource source = CreatureSource::Design;
    ItemKind kind = ItemKind::OtherFish;   ///< the filter that lists it

protected:
    void Describe(const FishDesign& design);
    /// `length` is that of a grown animal.
    void Describe(const HabitatSettings& habitat, std::int32_t suitedWaters, float length);

private:
    mutable Ref<engine::Texture> picture_;
};

/// A species of the catalogue.
struct CreatureEntry final : SceneSpecies {
    CreatureEntry(const std::string& key, const FishDesign& design);
    CreatureEntry(const PrefabEntry& prefab, CreatureSource from);

    /// Two different designs of the catalogue cross if they share a type of water.
    ChangeStatus CheckCross(const FishData& other) const override;
    /// Draws the crossing's number from the world's random generator.
    Crossing Cross(IGameState& game, const FishData& other) const override;
};

/// A species that the player crossed from two designs. Everything about it follows from its name.
struct BredFishEntry final : SceneSpecies {
    BredFishEntry(const TypedValue& key, const CreatureEntry& first, const CreatureEntry& second, std::int32_t number);

    bool Test(ItemKind tested) const override { return tested == ItemKind::Crossbreed || SceneSpecies::Test(tested); }
    std::optional<TypedValue> PreviousInSeries() const override;
    std::optional<TypedValue> NextInSeries() const override;

private:
    TypedValue Neighbour(int step) const;

    std::int32_t number_;
};

}
