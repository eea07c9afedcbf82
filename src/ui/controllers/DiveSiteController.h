#pragma once
#include "api/CameraCommand.h"
#include "api/kinds/UiMode.h"
#include "modules/fish/SpeciesLink.h"
#include "ui/controllers/FoundFishQueue.h"
#include "ui/controllers/TargetController.h"

namespace game {

enum class OfferStatus : std::uint8_t;

/// What the diver's panel shows of the scene.
struct DivePanel {
    ObservableValue<Ref<SpeciesLink>> species;   ///< of the fish in sight; may be null
    ObservableValue<float> size;                 ///< of that fish
    ObservableValue<float> progress;             ///< of its observation, from 0 to 1
    ObservableValue<engine::Vector2> place;      ///< the diver's, as fractions of the site's width and length
};

class DiveSiteController final : public TargetController<DiveSite> {
public:
    explicit DiveSiteController(const ControllerParts& parts);

    /// Opens the choice of a new dive site, and buys it for the game.
    void Create(const Receiver& created = {}, const Action& dismissed = {});

    const FoundFishQueue& FoundFish() const { return found_; }
    /// Takes only as many as the game allows, and only in the main mode of a dive, but not that of the second stage.
    OfferStatus TryQueueFoundFish(const FishSeed& fish);

    DivePanel panel;
    /// Call it every frame. The panel follows the scene only while it is on the screen.
    void RefreshPanel();

    /// Moves the diver.
    CommandStatus Step(const DialogOptions& options, const StepCommand& step);

    /// Call it when another game begins.
    void OnGameChanged();

private:
    void OnModeChanged(const UiMode& mode);

    CameraCommands& camera_;
    FoundFishQueue found_;
};

}
