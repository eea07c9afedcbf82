/*
 * Describes a species from the design or prefab it comes from, draws its portrait, and crosses two
 * designs into a bred fish. The `Describe` overloads fill in what the two entry types share, and
 * `source` decides which registry the key is looked up in. `Cross` returns just a name made from
 * the parents and a number. A `BredFishEntry` carries such a name, and its neighbours in the
 * series differ from it in the number alone.
 */
#include "scenes/catalogue/entries/CreatureEntry.h"
#include "creatures/portraits/Thumbnails.h"
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/swimmers/SwimmerModelHolder.h"
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerModelHolder.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "engine/scene/Random.h"
#include "genome/BredName.h"
#include "genome/FishDesignRegistry.h"
#include "rendering/RenderManager.h"
#include "scenes/catalogue/KindCodes.h"
#include "scenes/measures/Habitats.h"
#include <cmath>
#include <limits>

namespace game {

namespace {

constexpr int DesignChoiceCount = 8;
constexpr int CrossingsInSeries = 5, SeriesCount = 200;

/// The smallest and the first size of a creature, as fractions of its grown length.
constexpr float YoungestShare = 0.4f, NewShare = 0.8f;
/// In centimetres. The current would sweep a smaller fish about.
constexpr float SmallestLength = 1.5f;

/// Returns the days from the smallest to the grown length. Fitted to what aquarists report: half a year for a tetra of 3.5 cm, a year
/// and a half for a discus of 14 cm.
float DaysToGrowUp(float grownLength) { return 66 * std::pow(grownLength, 0.8f); }

template <class Registry, class Holder> Ref<engine::Texture> DrawModel(const std::string& name, const engine::Vector3& angles) {
    auto registry = Registry::Instance();
    auto entry = registry->FindByName(name);
    auto holder = Holder::Create(entry);
    holder->TakeModel(registry->SpawnNow(entry));
    return Thumbnails::RenderModelThumbnail(holder, engine::Quaternion::Euler(angles));
}

}

void SceneSpecies::Describe(const HabitatSettings& habitat, std::int32_t suitedWaters, float length) {
    waterTypes = WaterTypesOf(suitedWaters);
    needs = Habitats::NeedsOf(habitat);
    softAlgaeAppetite = Habitats::AppetiteOf(habitat);
    adultLength = length;
    // A grown length of 10 gives a range of 4 to 10 and a first size of 8, before snapping. At a
    // length of 3 the share gives only 1.2, so the smallest size is 1.5.
    size = {.range = {std::max(SizeRule::Snap(length * YoungestShare), SmallestLength), length},
            .initial = SizeRule::Snap(length * NewShare)};
    // The drift spreads the whole range evenly over the days: at a length of 10 that is 6 cm in
    // about 416 days, or 0.014 cm a day.
    growth = DailyDriftRule(size.range.GetLength() / DaysToGrowUp(length));
}

void SceneSpecies::Describe(const FishDesign& design) {
    Describe(design.habitatSettings, design.suitedWaters, design.bodySize);
    kind = KindFor(design.family);
    choiceCount = DesignChoiceCount;
}

bool SceneSpecies::Test(ItemKind tested) const { return tested == kind || SelectsWater(tested, waterTypes); }

float SceneSpecies::LimitSize(float requested, const VesselSize& vessel) const {
    // A vessel without width sets no limit.
    if (vessel.Width() <= 0) return requested;
    return RenderManager::Instance()->Profile().LimitSize(requested, vessel.Width(), vessel.Depth(), vessel.Height());
}

std::optional<VesselShape> SceneSpecies::SmallestVesselFor(float length) const {
    const auto space = RenderProfile::SpaceFor(length);
    return VesselShape::Box(space.x, space.z, space.y);
}

Ref<FishDesign> SceneSpecies::GetDesign() const {
    return source == CreatureSource::Design ? FishDesignRegistry::Instance()->FindByName(Key()) : nullptr;
}

Ref<PrefabEntry> SceneSpecies::GetPrefab() const {
    if (source == CreatureSource::Swimmer) return SpeciesRegistry::Instance()->FindByName(Key());
    return source == CreatureSource::Walker ? WalkerRegistry::Instance()->FindByName(Key()) : nullptr;
}

Ref<engine::Texture> SceneSpecies::GetPicture(int) const {
    // The picture is kept after the first call, so later calls render nothing, whatever the
    // choice.
    if (picture_) return picture_;
    switch (source) {
        case CreatureSource::Design: picture_ = Thumbnails::RenderDesignThumbnail(GetDesign()); break;
        case CreatureSource::Swimmer: picture_ = DrawModel<SpeciesRegistry, SwimmerModelHolder>(Key(), PortraitAngles()); break;
        case CreatureSource::Walker: picture_ = DrawModel<WalkerRegistry, WalkerModelHolder>(Key(), PortraitAngles()); break;
    }
    return picture_;
}

engine::Vector3 SceneSpecies::PortraitAngles() const {
    switch (source) {
        case CreatureSource::Swimmer: return {-8, -68, 0};
        case CreatureSource::Walker: return {20, 210, 0};   // its claws show too
        default: return {};
    }
}

CreatureEntry::CreatureEntry(const std::string& key, const FishDesign& design) {
    identity = {IdentityKind::Species, key};
    nameKey = "Species." + key;
    titleKey = "Kind.NaturalFish";
    Describe(design);
}

CreatureEntry::CreatureEntry(const PrefabEntry& prefab, CreatureSource from) {
    identity = {IdentityKind::Species, prefab.name};
    nameKey = "Species." + prefab.name;
    titleKey = "Kind.NaturalFish";
    // `GetPrefab` and `GetPicture` pick the registry by `source`, and the prefab's name is the key
    // they look up there.
    source = from;
    kind = from == CreatureSource::Walker ? ItemKind::Walker : ItemKind::SwimmingSpecies;
    Describe(prefab.habitatSettings, prefab.suitedWaters, prefab.maxSize);
}

ChangeStatus CreatureEntry::CheckCross(const FishData& other) const {
    auto partner = dynamic_cast<const CreatureEntry*>(&other);
    // A bred fish isn't a `CreatureEntry`, so the cast gives null and it is refused, as are a
    // species with itself and one from a prefab.
    if (!partner || partner == this || source != CreatureSource::Design || partner->source != source) return ChangeStatus::Refused;
    // The types of water are compared as bits, and one in common is enough.
    const bool sharesWater = (int(waterTypes) & int(other.waterTypes)) != 0;
    return sharesWater ? ChangeStatus::Done : ChangeStatus::Refused;
}

FishData::Crossing CreatureEntry::Cross(IGameState&, const FishData& other) const {
    // Only after this check is the cast below valid.
    if (auto status = CheckCross(other); status != ChangeStatus::Done) return {status};
    auto first = GetDesign();
    auto second = static_cast<const CreatureEntry&>(other).GetDesign();
    // A multiple of five starts a series: drawing 7 gives the number 35, and 36 to 39 follow
    // through `NextInSeries`.
    const int number = CrossingsInSeries * engine::Random::Range(0, SeriesCount);
    return {ChangeStatus::Done, {IdentityKind::BredSpecies, MakeBredName(first, second, number)}};
}

BredFishEntry::BredFishEntry(const TypedValue& key, const CreatureEntry& first, const CreatureEntry& second, std::int32_t number)
    : number_(number) {
    identity = key;
    nameKey = "Name.BredSpecies";
    titleKey = "Kind.BredFish";
    parents = {first.identity, second.identity};
    seriesLength = CrossingsInSeries;
    // `GetDesign` looks up `Key()`, so the identity has to be set first. `Describe` sets `kind` by
    // the design's family, which is why `kind` is replaced after it.
    Describe(*GetDesign());
    kind = ItemKind::BredFish;
}

std::optional<TypedValue> BredFishEntry::PreviousInSeries() const {
    return number_ % seriesLength > 0 ? std::optional(Neighbour(-1)) : std::nullopt;
}

std::optional<TypedValue> BredFishEntry::NextInSeries() const {
    // The remainder ends a series, so 38 has a next and 39 has none. The largest number isn't the
    // last of a series (its remainder is 2), so it is tested apart to keep `number_ + 1` from
    // overflowing. A negative number has no neighbour in either direction.
    const bool hasNext = number_ >= 0 && number_ < std::numeric_limits<std::int32_t>::max();
    return hasNext && number_ % seriesLength < seriesLength - 1 ? std::optional(Neighbour(1)) : std::nullopt;
}

TypedValue BredFishEntry::Neighbour(int step) const {
    return {IdentityKind::BredSpecies, BredName{parents->first.GetKey(), parents->second.GetKey(), number_ + step}.ToText()};
}

}
