#pragma once
#include "records/living/WaterEffectSource.h"
#include "water/WaterBody.h"

namespace game {

/// How a record came to be in the tank. A new decoration or wall background brings bacteria along, once.
enum class Arrival : std::uint8_t { Present, New };

/// What was last read from a decoration, a wall background, a ground or a dressing. Numbers that aren't finite count as 0.
class FurnishingEffect {
public:
    FurnishingEffect(SourceGroup group, Arrival arrival);

    /// Reads the effect again. A new record's bacteria settle as soon as it has a surface for them.
    void Sync(WaterEffectSource& service, WaterBody& water);

    const PlantLoad& Plants() const { return plants_; }
    const WeightedAmount& Corals() const { return corals_; }

private:
    friend class FurnishingSum;

    void SyncLoads(const WaterEffect& effect);

    SourceGroup group_;
    bool bringsNitrifyingBacteria_, bringsDenitrifyingBacteria_;
    double nitrifyingRoom_ = 0, denitrifyingRoom_ = 0, tannin_ = 0, flow_ = 0;
    AlgaeRoomDelta algaeRoom_;
    double plantSize_ = 0, coralSize_ = 0, coralMagnesiumShare_ = 0;   ///< as read; the loads follow within their tolerance
    PlantLoad plants_;
    WeightedAmount corals_;
};

/// The sum of the effects of one group's records.
class FurnishingSum {
public:
    void Add(const FurnishingEffect& effect);

    /// Writes the room for bacteria and algae, and the tannin. For decorations and the dressing also writes plants and corals.
    void WriteTo(WaterInputs& inputs, SourceGroup group) const;
    double Flow() const { return flow_; }

private:
    WeightedAmount Corals() const;

    double nitrifyingRoom_ = 0, denitrifyingRoom_ = 0, tannin_ = 0, flow_ = 0;
    AlgaeRoom algaeRoom_;
    LoadSum<PlantLoad> plants_;
    double coralSize_ = 0, coralMagnesium_ = 0;
};

}
