#pragma once
#include "core/texts/IText.h"
#include "state/slots/SlotSurvey.h"

namespace game {

/// What the title menu does with the save slots. The running game is saved before it is copied, and before another one takes its place.
/// A failure changes nothing; the player sees a message.
class SavedGames {
public:
    explicit SavedGames(ServiceContainer& context) : context_(context), survey_(context) {}

    /// Reads the slots again.
    void Refresh() { survey_.Run(); }
    SlotState StateOf(SaveSlot slot) const { return survey_.StateOf(slot); }
    SlotSurvey::Totals GetTotals() const { return survey_.GetTotals(); }
    /// Describes a game that can be loaded: when it was saved, its kind, and its tanks or its stage.
    Text FactsOf(SaveSlot slot) const;
    bool IsRunning(SaveSlot slot) const;

    // These return false if the player stays in the menu
    /// Makes the slot the one that is loaded next.
    bool TryChoose(SaveSlot slot);
    /// Makes the slot of the game that was saved last the one that is loaded next.
    bool TryChooseLatest();
    /// Makes a free slot the one in which the next game begins. An empty name is replaced by the default one.
    bool TryPrepareNew(GameKind kind, const Text& name);

    void Copy(SaveSlot slot);
    void Delete(SaveSlot slot);

private:
    bool TrySaveRunning() const;
    void Tell(std::string_view key) const;

    ServiceContainer& context_;
    SlotSurvey survey_;
};

}
