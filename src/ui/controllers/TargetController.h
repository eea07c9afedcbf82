#pragma once
#include "api/kinds/ItemKind.h"
#include "ui/controllers/Controller.h"

namespace game {

class DiveSite;
class IGameState;

/// What the player can do with the things that a game can show: its tanks and its dive sites. `ITank` or `DiveSite` is the record.
///
///     tanks.Copy(options, tank, [](const Ref<ITank>& copy) { if (copy) … });
template <class Record> class TargetController : public Controller {
public:
    using Controller::Controller;
    using Receiver = std::function<void(const Ref<Record>&)>;

    /// Removes it from its game. If it was on show, the game shows another one.
    void Remove(const DialogOptions& options, const Ref<Record>& record);
    /// Buys an equal one for the same game, whose name says that it is a copy. `done` gets the copy, or null if there is none.
    void Copy(const DialogOptions& options, const Ref<Record>& record, const Receiver& done = {});
    /// Lets the player save it to a file. What mustn't be copied can't be saved either.
    void SaveToFile(const DialogOptions& options, const Ref<Record>& record);
    /// Lets the player choose a file, and adds what it holds to the running game. `loaded` gets that.
    void LoadFromFile(const DialogOptions& options, const Receiver& loaded = {});
    /// Opens the screen in which the player sets up a new one of this shape.
    void Create(const Receiver& created = {}, const Action& dismissed = {}, ItemKind shape = ItemKind::BoxShaped);
    /// Opens the choice of the one to look at. Closing that without a choice returns home. At the start of a game, where there is no other
    /// way to go, `leave` is called instead, and the choice stays open.
    void Choose(const Receiver& chosen = {}, const Action& dismissed = {}, const Action& leave = {});

protected:
    /// Returns the game if these can be changed in it. Tells the player if not.
    Ref<IGameState> RequireGame(const Ref<IGameState>& game) const;

private:
    bool Require(const DialogOptions& options, const Record* record) const;
    bool RequireCopyable(const DialogOptions& options, const Record* record) const;
    void RemoveNow(const DialogOptions& options, const Ref<Record>& record);
    void Show(IGameState& game, const Ref<Record>& record);
};

using TankController = TargetController<ITank>;

}
