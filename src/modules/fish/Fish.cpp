/*
 * Combines a fish's own values with its species' data and with a service that carries out changes
 * to size, colours, stage and offspring. A seed becomes a fish in the constructor, and ToSeed and
 * Duplicate lead back from a fish to a copy. For colours and breeding, the check and the change
 * pass the same cost and the same test to CheckPaid and RunPaid, so both judge alike. Breeding has
 * one private path, whose callback decides whether the young stays a seed or becomes a fish.
 */
#include "modules/fish/Fish.h"
#include "records/catalogue/NameSet.h"

namespace game {

static constexpr StageCode Stages[]{0, 1, 2, 3};
static constexpr auto& ChangeCodes = PaidCodesOf<ChangeStatus>;

// The base must be complete before the members, since the preset is read through GetData() during
// construction. The needs are passed as a function instead of a value.
Fish::Fish(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& vessel)
    : LinkedRecord(owner, seed),
      size(*this, seed.ClampedSize(vessel)),
      stage(*this, Stages, seed.values.stage),
      state_(seed.values.state),
      requirements_([this] { return GetData().needs; }, int(GetData().Preset()), seed.values.stress, seed.unmetNeeds),
      tag_(seed.values.tag) {}

FishValues Fish::GetValues() const {
    return {.size = Size(), .state = state_.Value(), .stage = stage.Get(), .stress = Stress(), .tag = tag_};
}

FishSeed Fish::ToSeed() const {
    FishSeed seed = LinkedRecord::ToSeed();
    // The stage is dropped for a fresh copy; Duplicate has to put it back.
    seed.values.stage = {};
    seed.unmetNeeds = requirements_.ParameterKinds();
    return seed;
}

Ref<Fish> Fish::Duplicate(const Ref<IGameState>& owner, const VesselSize& vessel) const {
    auto seed = ToSeed().ForGame(*owner);
    seed.values.stage = stage.Get();
    auto copy = New<Fish>(owner, seed, vessel);
    copy->Name().SetText(Name().GetText());
    // The colours go straight to the service, without the check and payment of TryFill.
    copy->GetService().SetSlots(Slots());
    return copy;
}

Amount Fish::CostOf(PricedChange change) const { return Context().Resolve<IOperationCosts>().CostOf(change, *this); }

bool Fish::Test(ItemKind kind) const {
    auto result = requirements_.Test(kind);
    // A result that holds false is still an answer; only a missing one passes the question on.
    return result ? *result : LinkedRecord::Test(kind);
}

Verdict Fish::TestWith(ItemCondition condition, const Shared* argument) const {
    auto verdict = TestTag(tag_, condition, argument);
    return verdict ? *verdict : LinkedRecord::TestWith(condition, argument);
}

StatusValue<float, NumberStatus> Fish::CheckSize(float value, const VesselSize& vessel) const {
    // The lock comes before the range, so a locked fish reports Locked even for an impossible
    // length. SetSize doesn't pass through here, which is how growth gets round the lock.
    if (IsLocked()) return NumberStatus::Locked;
    return LimitToRange(SizeRange(vessel), value);
}

void Fish::SetSize(float value) {
    size.Restore(value);
    // Reads the length back, so that the service gets what the setting holds.
    GetService().SetSize(Size());
}

float Fish::GrownSize(std::uint32_t seconds, const WaterBody& water) const {
    const auto range = SizeRange(water.Vessel());
    // A fish at or above the maximum is left alone, not shrunk: one of length 12 stays at 12 where
    // the maximum is 10.
    return Size() < range.maximum ? GetData().growth.Advance(seconds, Size(), range) : Size();
}

std::vector<ColourSlotEntry> Fish::Slots() const {
    // A negative count gives an empty list. With 8 slots, entries 0 to 5 are read from the
    // service, while 6 and 7 keep their defaults.
    std::vector<ColourSlotEntry> entries(std::max(SlotCount(), 0));
    auto filled = std::min(int(entries.size()), ColourSlotEntry::MaxCount);
    for (std::uint8_t slot = 0; slot < filled; ++slot) entries[slot] = GetService().SlotAt(slot);
    return entries;
}

ChangeStatus Fish::CanFill(std::span<const ColourSlotEntry> entries) const {
    auto cost = [&] { return SlotsCost(); };
    return ChangeStatus(CheckPaid(*this, ChangeCodes, cost, [&] { return GetService().CheckSlots(entries); }));
}

ChangeStatus Fish::TryFill(std::span<const ColourSlotEntry> entries) {
    auto cost = [&] { return SlotsCost(); };
    auto check = [&] { return GetService().CheckSlots(entries); };
    return ChangeStatus(RunPaid(*this, ChangeCodes, cost, check, [&] { return GetService().SetSlots(entries); }));
}

ChangeStatus Fish::ApplyStage(StageCode code, float value) {
    auto status = GetService().ApplyStage(code, value);
    // The stage is recorded only after the service succeeds, so a failed change leaves the old one
    // in place.
    if (status == ChangeStatus::Done) stage.Set({code, value});
    return status;
}

ChangeStatus Fish::CanBreed(const Fish& partner) const {
    auto cost = [&] { return BreedCost(); };
    return ChangeStatus(CheckPaid(*this, ChangeCodes, cost, [&] { return GetService().CheckBreed(partner.GetService()); }));
}

ChangeStatus Fish::Breed(const Fish& partner, FunctionRef<void(Seed)> deliver) {
    auto cost = [&] { return BreedCost(); };
    auto check = [&] { return GetService().CheckBreed(partner.GetService()); };
    return ChangeStatus(RunPaid(*this, ChangeCodes, cost, check, [&] {
        auto [status, young] = GetService().Breed(partner.GetService());
        // Delivery happens inside the paid action, so an exception while creating the young fish
        // still reaches RunPaid. With any other status nothing is delivered, and the offspring
        // stays empty.
        if (status == ChangeStatus::Done) deliver(Seed({GetFishLink(*Owner(), young.species), {.size = young.size}, young.choice}));
        return status;
    }));
}

Fish::Bred<FishSeed> Fish::TryBreed(const Fish& partner) {
    Bred<Seed> bred;
    bred.status = Breed(partner, [&](Seed seed) { bred.offspring = std::move(seed); });
    return bred;
}

Fish::Bred<Ref<Fish>> Fish::TryBreedAndCreate(const Fish& partner, const VesselSize& vessel) {
    Bred<Ref<Fish>> bred;
    bred.status = Breed(partner, [&](const Seed& seed) { bred.offspring = New<Fish>(partner.Owner(), seed, vessel); });
    return bred;
}

}
