#pragma once
#include "modules/dives/DiveSite.h"
#include "state/stages/IStageContent.h"
#include "tank/ITank.h"

namespace game {

/// The stored tank of a stage. The tank starts without its fish and decorations: they are what the player gets to put in.
class TankSlotEntry {
public:
    TankSlotEntry(IGameState& owner, StageTank stored);

    /// Restores the tank on first use, with the origin ReadyMade. Returns null if its catalogue entry is unknown.
    const Ref<ITank>& GetTank();
    /// Forgets the tank. The next one is restored again, under a new identity.
    void Release();

    /// Each seed has a tag of its own, by which lists tell whether its record is in the tank already.
    const std::vector<FishSeed>& GetFishSeeds() const { return fish_; }
    const std::vector<DecorationSeed>& GetDecorationSeeds() const { return decorations_; }
    const VesselShape& GetVessel() const { return vessel_; }
    const Ref<Shared>& GetData() const { return data_; }

private:
    IGameState& owner_;
    TankSaveHolder holder_;
    VesselShape vessel_;
    Ref<Shared> data_;
    std::vector<FishSeed> fish_;
    std::vector<DecorationSeed> decorations_;
    Ref<ITank> tank_;
};

/// The stored dive site of a stage.
class StoredDiveSiteEntry {
public:
    StoredDiveSiteEntry(IGameState& owner, StageDiveSite stored, DiveSiteOrigin origin);

    /// Restores the site on first use, with the entry's origin. Returns null if there is none, or its catalogue entry is unknown.
    const Ref<DiveSite>& GetRecord();
    /// Forgets the site. The next one is restored again, under a new identity.
    void Release();

    const std::vector<Ref<SpeciesLink>>& Species() const { return species_; }

private:
    IGameState& owner_;
    DiveSiteSnapshot snapshot_;
    DiveSiteOrigin origin_;
    std::vector<Ref<SpeciesLink>> species_;
    Ref<DiveSite> record_;
};

}
