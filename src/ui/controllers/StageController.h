#pragma once
#include "base/Event.h"
#include "state/stages/Stage.h"
#include "ui/controllers/Controller.h"

namespace game {

class StatePart;
class TankStage;

/// What the player can do with the stages of a staged game.
class StageController final : public Controller {
public:
    using Controller::Controller;
    using Receiver = std::function<void(const Ref<Stage>&)>;

    /// Opens the choice of the stage to play, and begins or continues that. Closing it without a choice returns home.
    /// Unless the player has already achieved something in the stage, it first says what it asks for. So does a finished one.
    void Choose(const Receiver& chosen = {}, const Action& dismissed = {});
    /// Has a stage in a tank judged, and shows what the stage asks for and how far the player has come.
    /// `beganAgain` runs after the stage was reset.
    void ShowStatus(const Ref<Stage>& stage, const Action& goOn, const Action& beganAgain);
    /// The same for the stage that is played. Does nothing if there is none.
    void ShowCurrent();

    /// Puts the player where the game was left. Begins the first stage that isn't finished if the game was left nowhere.
    void Resume();

    /// Tells the player what a stage asks for when it begins, when something was scanned, and when it is finished. Judges a stage's tank a
    /// moment after something has moved in it. Call it every frame.
    void Watch();
    /// Raised when the player has come further in the stage that is played, or has moved something in its tank.
    Event<>& Changes() { return changes_; }

private:
    /// What can change while a stage is played.
    struct Standing {
        std::size_t layout = 0;   ///< a hash of where the tank's decorations stand
        float score = 0;
        std::size_t observed = 0;
        int scanned = 0, toScan = 0;
        bool isFinished = false;

        bool operator==(const Standing&) const = default;
    };

    void Play(const Ref<Stage>& stage, const Receiver& chosen);
    void BeginAgain(const Ref<Stage>& stage, const Action& done);
    void OpenStatus(const Ref<Stage>& stage, const Action& goOn, const Action& beganAgain);
    Standing StandingOf(Stage& stage) const;
    void Judge(TankStage& stage);
    /// Says what the stage asks for if the player hasn't seen that yet, and then leads to where it is played.
    void Begin(Stage& stage);

    Event<> changes_;
    WeakRef<Stage> watched_;
    WeakRef<Stage> explained_;   ///< whose goal the player has seen last
    bool isBeginning_ = false;   ///< until the stage is loaded, and nothing covers it
    bool isNew_ = false;         ///< the player was never in that stage before
    Standing standing_;
    std::size_t layout_ = 0, judgedLayout_ = 0;
    double nextLook_ = 0;
};

}
