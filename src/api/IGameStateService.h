#pragma once
#include "api/kinds/GameKind.h"
#include "api/kinds/SaveSlot.h"
#include "api/kinds/SaveUrgency.h"
#include "base/Ref.h"
#include <functional>

namespace game {

class IGameState;
class Outcome;
class SlotStores;
template <class T> class Result;

struct GameStateServiceSettings {
    SaveSlot slot = SaveSlot::Main;         ///< where the next game is loaded from, or begins
    GameKind mode = GameKind::Simulation;   ///< the kind of the next new game
    double purgeInterval = 5;               ///< how often a game forgets unused bred species, in seconds
    /// Called when a game takes the place of another. `old` is null for the first one. May be empty.
    std::function<void(const Ref<IGameState>& old, const Ref<IGameState>& game)> stateChanged{};
};

/// Whether a new relaxed game greets the player with the opening screen.
enum class OpeningScreen : std::uint8_t { Skip, Show };

/// Begins, saves and loads the running game. Main thread only.
class IGameStateService : public virtual Shared {
public:
    using PickedHandler = std::function<void(const Result<Ref<IGameState>>& picked)>;

    /// Returns null until a game is started or loaded.
    virtual Ref<IGameState> CurrentGameState() const = 0;
    /// The slot that the running game is saved in.
    virtual SaveSlot CurrentSlot() const = 0;
    virtual GameStateServiceSettings& Settings() = 0;
    /// Where the games of all slots and their files are kept.
    virtual SlotStores& Stores() = 0;

    /// Replaces the running game by a new one, of the kind and in the slot that the settings name.
    virtual void NewGame(OpeningScreen opening) = 0;
    /// Replaces the running game by the one in the settings' slot. Begins a new game if that fails.
    virtual void Load() = 0;
    /// Replaces the running game by one that the IUiService fetches, if it gets one. `done` may be empty.
    virtual void LoadFromPicker(PickedHandler done) = 0;

    /// Saves the running game, if there is one. A failure is reported, not thrown.
    virtual void Save(SaveUrgency urgency) = 0;
    /// Saves the running game, if there is one, but leaves it to the caller to tell the player. A failure is reported.
    virtual Outcome TrySave(SaveUrgency urgency) = 0;
    void SaveOnQuit() { Save(SaveUrgency::Routine); }
    void SaveIfSet(bool isPaused) {
        if (isPaused) Save(SaveUrgency::Forced);
    }
};

}
