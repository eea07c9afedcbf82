#pragma once
#include "api/IRecordService.h"
#include "modules/fish/ColourSlotEntry.h"
#include "records/living/WaterEffectSource.h"
#include "records/money/StagedChange.h"
#include <span>
#include <vector>

namespace game {

/// What breeding two fish produces.
struct Offspring {
    TypedValue species;
    int choice = 0;
    float size = 0;
};

/// The content's counterpart of one fish. Its water effect is the fish's mass.
/// A change that is refused leaves the service as it was.
class IFishService : public IRecordService, public WaterEffectSource {
public:
    struct Breeding {
        ChangeStatus status = ChangeStatus::Refused;
        Offspring offspring{};   ///< valid if the status is Done
    };

    /// Called after the fish's size has changed.
    virtual void SetSize(float size) = 0;

    // Colours

    virtual int SlotCount() const = 0;
    virtual ColourSlotEntry SlotAt(std::uint8_t slot) const = 0;
    /// Returns every slot with a random tint and weight, without applying them. The same seed gives the same entries.
    virtual std::vector<ColourSlotEntry> RandomSlots(std::int32_t seed) const = 0;
    virtual ChangeStatus CheckSlots(std::span<const ColourSlotEntry> entries) const = 0;
    /// Takes over the entries' tints and weights. Entries for unknown slots are skipped; a later entry for the same slot wins.
    virtual ChangeStatus SetSlots(std::span<const ColourSlotEntry> entries) = 0;

    // Breeding

    virtual ChangeStatus CheckBreed(const IFishService& partner) const = 0;
    virtual Breeding Breed(const IFishService& partner) = 0;

    // Stages, see StagedChange

    virtual ChangeStatus CheckStage(StageCode stage, float value) const = 0;
    virtual ChangeStatus ApplyStage(StageCode stage, float value) = 0;
};

}
