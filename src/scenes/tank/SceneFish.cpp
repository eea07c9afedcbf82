/*
 * Keeps the variant and palette of a fish and, while its tank is shown, links it to a creature in
 * the host. `Show` spawns the creature from the stored state and makes the fish its holder;
 * `Remove` takes it out of the host, while `Detach` only cuts the links. Host and creature are
 * held weakly, so they are checked for being alive before use. The look stays in the stored state
 * when the creature goes.
 */
#include "scenes/tank/SceneFish.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/swimmers/SwimmerModelHolder.h"
#include "creatures/walkers/WalkerModelHolder.h"
#include "engine/scene/Random.h"
#include "modules/fish/Fish.h"
#include "scenes/catalogue/entries/CreatureEntry.h"
#include "scenes/measures/WaterMeasures.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

/// By slot.
constexpr Color ColorRemapPalette::*Hues[]{&ColorRemapPalette::red,    &ColorRemapPalette::green,   &ColorRemapPalette::blue,
                                           &ColorRemapPalette::yellow, &ColorRemapPalette::magenta, &ColorRemapPalette::cyan};
constexpr std::uint8_t HueCount = std::size(Hues);

Color32 Opaque(const Color& colour) { return Color32(Color(colour.r, colour.g, colour.b, 1)); }

// A palette keeps the weight of a slot in the alpha of its colour, so alpha is returned as the
// weight and the tint is made opaque. A target of (0.2, 0.4, 0.6, 0.5) gives the tint (0.2, 0.4,
// 0.6, 1) and the weight 0.5. The base colour is that of the default palette, whichever palette is
// passed.
ColourSlotEntry SlotOf(const ColorRemapPalette& palette, std::uint8_t slot) {
    const auto& target = palette.*Hues[slot];
    return {.slot = slot, .baseColour = Opaque(ColorRemapPalette::Default().*Hues[slot]), .tint = Opaque(target), .weight = target.a};
}

}

SceneFish::SceneFish(const ServiceSetup<FishModule>& setup) : SceneBehaviour(setup) { state_.value.variant = setup.choice; }
SceneFish::~SceneFish() = default;

SceneFish& SceneFish::Of(const Fish& fish) { return dynamic_cast<SceneFish&>(fish.GetService()); }

// In the scene

bool SceneFish::Show(SceneHost& host) {
    Ref<ISceneCreature> creature;
    Debug::Contain(typeid(SceneFish), [&] { creature = Spawn(&host, GetCapacity()); });
    if (!creature) {
        Debug::LogWarning(GetIdentity().GetText() + " is not shown: the scene can't make " + GetRecord().GetData().identity.GetKey() + ".");
        return false;
    }
    // The links are set only once there is a creature, so a failed call leaves them as they were.
    host_ = &host;
    creature_ = creature;
    creature->SetHolder(this);
    if (host.Contents().IsPaused()) creature->SetPaused(true);
    creature->OnSceneSettled();
    return true;
}

// Designs receive variant, size and palette at creation. Swimmers and walkers are made from their
// key alone and take the palette afterwards; variant and size are not passed on to them.
Ref<ISceneCreature> SceneFish::Spawn(const Ref<SceneHost>& host, float size) const {
    auto species = dynamic_cast<const SceneSpecies*>(&GetRecord().GetData());
    if (!species) return {};
    auto& [variant, palette] = state_.value;
    if (species->source == CreatureSource::Design)
        return CreatureFactory::SpawnByName(species->Key(), host, {.variant = variant, .size = size, .palette = palette});

    Ref<ISceneCreature> holder;
    if (species->source == CreatureSource::Swimmer) holder = SwimmerModelHolder::SpawnByName(species->Key(), host);
    else holder = WalkerModelHolder::SpawnByName(species->Key(), host);
    if (holder && palette) holder->ApplyPalette(*palette);
    return holder;
}

void SceneFish::Remove() {
    auto host = host_.Lock();
    // Must come before `Detach`, which clears the links that this call needs. If the host is gone,
    // only the links are cleared.
    if (auto creature = GetCreature(); creature && Alive(host)) host->RemoveCreature(creature);
    Detach();
}

void SceneFish::Detach() {
    if (auto creature = GetCreature()) creature->SetHolder({});
    creature_ = {};
    host_ = {};
}

Ref<ISceneCreature> SceneFish::GetCreature() const { return Alive(creature_) ? creature_.Lock() : nullptr; }
void SceneFish::SetOccupant(const Ref<ISceneCreature>& creature) { creature_ = creature; }
float SceneFish::GetWeakness() const { return GetRecord().Stress(); }
float SceneFish::GetCapacity() const { return GetRecord().Size(); }
bool SceneFish::CanBeEaten() const { return !GetRecord().IsLocked(); }

// The state

void SceneFish::SetChoice(int choice) {
    if (state_.value.variant == choice) return;
    state_.value.variant = choice;
    auto host = host_.Lock();
    auto old = GetCreature();
    if (!old || !Alive(host)) return;

    // The pose is read before `Remove`, after which the old creature can no longer be reached from
    // here. The new one gets it back after `Show`, which gives it a place of its own. If `Show`
    // fails, the new variant stays stored and the fish is not shown.
    const auto position = old->GetTransform().Position();
    const auto rotation = old->GetTransform().Rotation();
    Remove();
    if (!Show(*host)) return;
    GetCreature()->SetPosition(position);
    GetCreature()->SetRotation(rotation);
}

Bytes SceneFish::ExportState() const { return state_.Export(GetRecord().Context()); }
void SceneFish::RestoreState(const Bytes& state, std::uint16_t) { state_.Restore(GetRecord().Context(), state, GetIdentity()); }

void SceneFish::SetSize(float size) {
    auto host = host_.Lock();
    if (Alive(host) && !host->IsMemberActive()) host->Contents().ResizeCreature(GetCreature(), size, this);
}

WaterEffect SceneFish::ComputeWaterEffect() const { return MeasureFish(GetRecord().GetData().identity.GetKey(), GetCapacity()); }

// Colours

int SceneFish::SlotCount() const { return HueCount; }

ColourSlotEntry SceneFish::SlotAt(std::uint8_t slot) const {
    if (slot >= HueCount) throw IndexError("A fish has no such colour slot.");
    return SlotOf(state_.value.palette.value_or(ColorRemapPalette::Default()), slot);
}

std::vector<ColourSlotEntry> SceneFish::RandomSlots(std::int32_t seed) const {
    const auto palette = ColorRemapPalette::FromSeed(seed);
    std::vector<ColourSlotEntry> entries;
    for (std::uint8_t slot = 0; slot < HueCount; ++slot) entries.push_back(SlotOf(palette, slot));
    return entries;
}

ChangeStatus SceneFish::CheckSlots(std::span<const ColourSlotEntry> entries) const {
    // An empty list passes. Slot numbers are not checked here, as `SetSlots` skips unknown ones.
    const bool isSound = std::ranges::all_of(entries, [](auto& entry) { return ranges::Unit.Contains(entry.weight); });
    return isSound ? ChangeStatus::Done : ChangeStatus::Refused;
}

ChangeStatus SceneFish::SetSlots(std::span<const ColourSlotEntry> entries) {
    // All weights are checked before the first change, so one bad entry leaves the whole palette
    // untouched.
    if (auto status = CheckSlots(entries); status != ChangeStatus::Done) return status;
    // Starts from the present palette, so slots without an entry keep their colours. If a slot is
    // listed twice, the later entry wins.
    auto palette = state_.value.palette.value_or(ColorRemapPalette::Default());
    for (auto& entry : entries) {
        if (entry.slot >= HueCount) continue;
        const Color tint = entry.tint;
        palette.*Hues[entry.slot] = {tint.r, tint.g, tint.b, entry.weight};
    }
    if (auto creature = GetCreature()) creature->ApplyPalette(palette);
    // The default palette is stored as none, and `Spawn` then applies no palette to swimmers and
    // walkers.
    state_.value.palette = palette.IsDefault() ? std::nullopt : std::optional(palette);
    return ChangeStatus::Done;
}

// Breeding

ChangeStatus SceneFish::CheckBreed(const IFishService& partner) const {
    // A fish can't breed with itself. Equal species pass at once, and only different ones are put
    // to `CheckCross`.
    auto other = dynamic_cast<const SceneFish*>(&partner);
    if (!other || other == this) return ChangeStatus::Refused;
    auto& species = GetRecord().GetData();
    auto& otherSpecies = other->GetRecord().GetData();
    return species.identity == otherSpecies.identity ? ChangeStatus::Done : species.CheckCross(otherSpecies);
}

IFishService::Breeding SceneFish::Breed(const IFishService& partner) {
    if (auto status = CheckBreed(partner); status != ChangeStatus::Done) return {status};
    auto& species = GetRecord().GetData();
    // `CheckBreed` has already proved the partner's type, so this cast can't throw.
    auto& otherSpecies = dynamic_cast<const SceneFish&>(partner).GetRecord().GetData();
    // The size of 0 becomes the smallest of the young fish's species.
    Offspring young{.species = species.identity, .choice = Random::Range(0, species.choiceCount), .size = 0};
    if (species.identity == otherSpecies.identity) return {ChangeStatus::Done, young};

    // The crossing decides the species of the young, and its own status is returned instead of
    // that of the check.
    auto crossing = species.Cross(*GetRecord().Owner(), otherSpecies);
    young.species = crossing.species;
    return {crossing.status, young};
}

}
