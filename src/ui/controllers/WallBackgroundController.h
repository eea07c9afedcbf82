#pragma once
#include "api/IUiService.h"
#include "modules/walls/WallBackground.h"
#include "ui/controllers/ChoiceSteps.h"
#include "ui/controllers/Controller.h"

namespace game {

class WallBackgroundController final : public Controller, public IRecordController<WallBackground> {
public:
    using Controller::Controller;

    /// Opens the choice of a background for this place.
    void Choose(const DialogOptions& options, const Ref<ITank>& tank, MountClass place);
    /// Sells the background in this place. Asks only if it has something of the player's own, which could not be bought again.
    void Sell(const DialogOptions& options, const Ref<ITank>& tank, MountClass place);
    /// Opens the choice of another picture for a background that shows the player's own.
    void Edit(const DialogOptions& options, const Ref<ITank>& tank, MountClass place);
    /// Raised when a background shows another picture of the player's.
    Event<>& PictureChanged() { return pictureChanged_; }
    /// Opens the choice of a coating.
    void ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank, const Ref<WallBackground>& wall);

    bool HasNextChoice(const WallBackground& wall, StepMode mode) const override;
    bool HasPreviousChoice(const WallBackground& wall, StepMode mode) const override;
    /// Switches the background to another variant of its entry.
    ActionStatus StepChoice(const DialogOptions& options, const Ref<WallBackground>& wall, ListDirection direction);

private:
    Event<> pictureChanged_;
};

}
