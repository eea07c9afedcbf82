#pragma once
#include "modules/fish/Fish.h"
#include "modules/fish/SpeciesSet.h"
#include "ui/controllers/CatalogueController.h"

namespace game {

class FishController final : public CatalogueController<Fish> {
public:
    using CatalogueController::CatalogueController;

    /// Like that of the other records, but ignores a missing tank.
    void Sell(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish);
    /// Sells the fish. Asks first for a bred one, which may be the last of its kind.
    void SellOrAsk(const Ref<ITank>& tank, const Ref<Fish>& fish);
    void SellSelected(const Ref<ITank>& tank) { SellOrAsk(tank, Selected().Value()); }
    /// Buys an equal fish for the tank.
    void Copy(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish);
    /// Opens the choice of the tank that the fish moves to.
    void MoveToOtherTank(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish);
    /// Opens the screen on which the player chooses new colours for the fish.
    void OpenColours(const DialogOptions& options, const Ref<ITank>& tank, const Ref<Fish>& fish);
    /// Removes a species from the player's collection, and forgets how it was last bought.
    SpeciesCodes::RemoveCode RemoveBredSpecies(const DialogOptions& options, const Ref<SpeciesLink>& species);
};

}
