#pragma once
#include "content/BuiltInService.h"
#include "modules/fish/Fish.h"
#include <array>

namespace game {

/// The service of a built-in fish. It has six colours, which are not saved, and no body.
class BuiltInFishService final : public BuiltInService<FishModule> {
public:
    explicit BuiltInFishService(const ServiceSetup<FishModule>& setup);

    bool Test(ItemKind kind) const override;
    void SetSize(float) override {}

    int SlotCount() const override { return int(slots_.size()); }
    /// Returns the colours of slot 0 for an unknown slot.
    ColourSlotEntry SlotAt(std::uint8_t slot) const override;
    std::vector<ColourSlotEntry> RandomSlots(std::int32_t seed) const override;
    /// Refuses for a fish whose key starts with "9".
    ChangeStatus CheckSlots(std::span<const ColourSlotEntry> entries) const override;
    ChangeStatus SetSlots(std::span<const ColourSlotEntry> entries) override;

    ChangeStatus CheckBreed(const IFishService& partner) const override;
    /// The young fish is of the partner's species, and as long as the mean of both parents.
    Breeding Breed(const IFishService& partner) override;

    /// Refuses unless the fish's key starts with "1".
    ChangeStatus CheckStage(StageCode stage, float value) const override;
    ChangeStatus ApplyStage(StageCode stage, float value) override { return CheckStage(stage, value); }

private:
    WaterEffect ComputeWaterEffect() const override { return {.fishMass = 1}; }
    /// Throws if the service is not a built-in one.
    static const Fish& FishOf(const IFishService& service) { return dynamic_cast<const BuiltInFishService&>(service).GetRecord(); }

    std::array<ColourSlotEntry, ColourSlotEntry::MaxCount> slots_;
};

}
