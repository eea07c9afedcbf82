#pragma once
#include "state/stages/Stage.h"
#include "ui/controllers/Controller.h"

namespace game {

/// What the player can do with the stages of a staged game.
class StageController final : public Controller {
public:
    using Controller::Controller;
    using Receiver = std::function<void(const Ref<Stage>&)>;

    /// Opens the choice of the stage to play, and begins or continues that. Closing it without a choice returns home.
    /// For a stage in a tank that is not in progress the player first sees how it stands.
    void Choose(const Receiver& chosen = {}, const Action& dismissed = {});
    /// Has a stage in a tank judged, and shows how far the player has come. A dive ends with this, and `goOn` runs at once.
    /// `beganAgain` runs after the stage was reset.
    void ShowStatus(const Ref<Stage>& stage, const Action& goOn, const Action& beganAgain);

private:
    void Play(const Ref<Stage>& stage, const Receiver& chosen);
    void BeginAgain(const Ref<Stage>& stage, const Action& done);
};

}
