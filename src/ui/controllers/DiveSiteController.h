#pragma once
#include "api/CameraCommand.h"
#include "api/SceneViewValues.h"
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
    ObservableValue<bool> isInReach;             ///< whether it is near enough to be observed
    ObservableValue<DiveMap> map;
};

/// What the player holds to observe a fish.
enum class ObserveInput : std::uint8_t { Key, Pointer };

class DiveSiteController final : public TargetController<DiveSite> {
public:
    explicit DiveSiteController(const ControllerParts& parts);

    /// Opens the choice of a new dive site, and buys it for the game.
    void Create(const Receiver& created = {}, const Action& dismissed = {});

    const FoundFishQueue& FoundFish() const { return found_; }
    /// Takes only as many as the game allows, and only in the main mode of a dive, but not that of the second stage.
    /// A species that waits already is refused.
    OfferStatus TryQueueFoundFish(const FishSeed& fish);
    /// Puts a fish of the queue into the tank of the game's first stage, and tells why if that isn't possible.
    void KeepFoundFish(const DialogOptions& options, int index);

    DivePanel panel;
    /// Call it every frame. The panel follows the scene only while it is on the screen.
    void RefreshPanel();

    /// The diver observes while one of the inputs is held, where there are fish to find.
    void Observe(ObserveInput input, bool isHeld);
    /// Moves the diver.
    CommandStatus Step(const DialogOptions& options, const StepCommand& step);

    /// Call it when another game begins.
    void OnGameChanged();

private:
    void OnModeChanged(const UiMode& mode);
    void UpdateObserving();

    CameraCommands& camera_;
    FoundFishQueue found_;
    std::array<bool, 2> observeInputs_{};   ///< by `ObserveInput`
    bool isObserving_ = false;
};

}
