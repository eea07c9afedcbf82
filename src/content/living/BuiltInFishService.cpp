#include "content/living/BuiltInFishService.h"
#include "content/living/SpeciesDefinition.h"
#include "records/DefinitionRules.h"

namespace game {

namespace {

/// A new fish's tint is its base colour.
struct SlotRow {
    engine::Color32 colour;
    float weight = 0;
};

constexpr SlotRow SlotRows[ColourSlotEntry::MaxCount]{
    {.colour = {255, 0, 0, 255}},                    // red
    {.colour = {0, 255, 0, 255}},                    // green
    {.colour = {0, 0, 255, 255}},                    // blue
    {.colour = {255, 235, 4, 255}},                  // yellow
    {.colour = {0, 0, 0, 255}, .weight = 1},         // black
    {.colour = {255, 255, 255, 255}, .weight = 1},   // white
};

ChangeStatus AllowedIf(bool condition) { return condition ? ChangeStatus::Done : ChangeStatus::Refused; }

engine::Color32 RandomColour(SeededRandom& random) {
    float hue = random.NextFloat01();
    float saturation = random.NextFloat01();
    float brightness = random.NextFloat01();
    return engine::Color32(engine::Color::HSVToRGB(hue, saturation, brightness));
}

}

BuiltInFishService::BuiltInFishService(const ServiceSetup<FishModule>& setup) : BuiltInService(setup) {
    for (std::uint8_t slot = 0; slot < slots_.size(); ++slot) {
        auto& row = SlotRows[slot];
        slots_[slot] = {.slot = slot, .baseColour = row.colour, .tint = row.colour, .weight = row.weight};
    }
}

bool BuiltInFishService::Test(ItemKind kind) const {
    if (kind == UnmatchedFishKind) return false;
    if (kind == ItemKind::FreshWater) return NameIsMultipleOf(2, GetIdentity());
    return SelectsBredSpecies(kind) == GetRecord().GetData().IsBred();
}

ColourSlotEntry BuiltInFishService::SlotAt(std::uint8_t slot) const {
    auto entry = slots_[slot < slots_.size() ? slot : 0];
    entry.slot = slot;
    return entry;
}

std::vector<ColourSlotEntry> BuiltInFishService::RandomSlots(std::int32_t seed) const {
    SeededRandom random(seed);
    std::vector entries(slots_.begin(), slots_.end());
    for (auto& entry : entries) {
        entry.tint = RandomColour(random);
        entry.weight = random.NextFloat01();
    }
    return entries;
}

ChangeStatus BuiltInFishService::CheckSlots(std::span<const ColourSlotEntry>) const {
    return AllowedIf(!GetIdentity().GetKey().starts_with("9"));
}

ChangeStatus BuiltInFishService::SetSlots(std::span<const ColourSlotEntry> entries) {
    if (auto status = CheckSlots(entries); status != ChangeStatus::Done) return status;
    for (auto& entry : entries) {
        if (entry.slot >= slots_.size()) continue;
        slots_[entry.slot].tint = entry.tint;
        slots_[entry.slot].weight = entry.weight;
    }
    return ChangeStatus::Done;
}

ChangeStatus BuiltInFishService::CheckBreed(const IFishService& partner) const {
    return AllowedIf(IsFertile(GetRecord().GetData().identity) && IsFertile(FishOf(partner).GetData().identity));
}

IFishService::Breeding BuiltInFishService::Breed(const IFishService& partner) {
    if (auto status = CheckBreed(partner); status != ChangeStatus::Done) return {status};
    auto& other = FishOf(partner);
    return {ChangeStatus::Done, {.species = other.GetData().identity, .size = (GetRecord().Size() + other.Size()) * 0.5f}};
}

ChangeStatus BuiltInFishService::CheckStage(StageCode, float) const { return AllowedIf(GetIdentity().GetKey().starts_with("1")); }

}
