#pragma once
#include "api/IGameStateService.h"
#include "api/ISavedState.h"
#include "base/Event.h"
#include "core/values/Timestamp.h"
#include "state/slots/SlotStores.h"

namespace game {

class GameState;

/// Owns the running game, and drives its regular work from the frames. Register it under both of its interfaces.
class GameStateService final : public IGameStateService, public ISavedStateOf<SavedStateId::GameService> {
public:
    GameStateService(ServiceContainer& context, GameStateServiceSettings settings);
    ~GameStateService() override;
    /// Stops following the frames and releases the game, without saving it.
    void Dispose();

    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> CurrentGameState() const override;
    SaveSlot CurrentSlot() const override { return slot_.value_or(settings_.slot); }
    GameStateServiceSettings& Settings() override { return settings_; }
    SlotStores& Stores() override { return stores_; }

    void NewGame(OpeningScreen opening) override;
    /// Tells the player if there is a game that can't be loaded. Its files are set aside before the slot is saved again; so are those
    /// of a game that came from a backup, or from which something unknown was skipped.
    void Load() override;
    /// The game that the slot held until then is set aside, with its pictures.
    void LoadFromPicker(PickedHandler done) override;
    /// Also saves the player's settings. A routine save is skipped within a second of the game's last successful one.
    /// The player reads once why the game can't be saved, and again only after a save has succeeded. Another thread
    /// writes a background save. The first frame after it tells the player of a failure. Later saves and loads wait until it is written.
    void Save(SaveUrgency urgency) override;
    Outcome TrySave(SaveUrgency urgency) override;

    /// Passes an object signal to the running game. Throws NullReferenceError if there is none.
    void Signal(std::int64_t amount);

    /// Games up to version 9 kept their target here; now only the number of the format is left.
    Bytes ExportState() const override;
    void RestoreState(const Bytes& saved) override;

private:
    /// Returns nothing if the slot's game was installed, and otherwise how the new game is to begin.
    std::optional<OpeningScreen> TryLoad(SaveSlot slot);
    /// Makes the game the running one.
    /// `prepare` may be empty; it runs after the saved states are handed out, before anybody is notified.
    void Install(const Ref<GameState>& game, const std::function<void()>& prepare = {});
    void ReportInstall(GameState& game);
    /// Welcomes the player once the tank is there, and nothing lies over it: between two steps of loading that holds for a moment,
    /// so it has to hold twice in a row.
    void GreetSoon(const Ref<GameState>& game, bool wasFree = false);
    void SaveGame(GameState& game, SaveUrgency urgency);
    void CountSave(GameState& game, double time);
    /// Waits for the background save, if there is one, and returns its outcome. A failure is reported.
    Outcome FinishBackgroundSave();
    /// Tells the player why the game can't be saved, once.
    void TellOfFailure(const Outcome& saved);
    void OnFrame();
    void ShowMessage(std::string_view key);
    /// Tells that the newest copy of the game couldn't be read, and from when this one is.
    void TellOfOlderCopy(Timestamp saved);

    ServiceContainer& context_;
    GameStateServiceSettings settings_;
    SlotStores stores_;
    Handler<> frameHandler_;
    Ref<GameState> current_;
    std::optional<SaveSlot> slot_;   ///< of the running game, or of the one that is being loaded
    std::optional<double> lastSaveTime_;
    std::optional<double> backgroundSaveTime_;   ///< of the save that another thread writes, if there is one
    bool hasToldOfFailure_ = false;
};

}
