#pragma once
#include "modules/fish/SpeciesLink.h"

namespace game {

/// Crosses one species with others, for money. Each crossing produces a bred species.
class SpeciesCrossing {
public:
    struct Crossed {
        ChangeStatus status = ChangeStatus::Refused;
        Ref<SpeciesLink> species;   ///< null unless the status is Done
    };

    SpeciesCrossing(Ref<IGameState> game, Ref<SpeciesLink> species) : game_(std::move(game)), species_(std::move(species)) {}

    ServiceContainer& Context() const { return game_->Context(); }
    const Ref<IGameState>& Owner() const { return game_; }

    Amount CrossCost() const;
    /// Returns the result of TryCross's checks without changing anything.
    ChangeStatus CanCross(const SpeciesLink& other) const;
    /// A crossing that is refused or fails costs nothing.
    Crossed TryCross(const SpeciesLink& other) const;

private:
    ChangeStatus CheckCross(const SpeciesLink& other) const;

    Ref<IGameState> game_;
    Ref<SpeciesLink> species_;
};

}
