#pragma once
#include "modules/decorations/Decoration.h"
#include "modules/decorations/RecordStepDirection.h"
#include "ui/fields/HoldButton.h"
#include "ui/kit/Box.h"

namespace game {

/// Moves or turns a decoration while it is held: with the left mouse button one way, with the right one the other.
class MoveButton final : public HoldButton {
public:
    static Ref<MoveButton> AddTo(const Box& at, RecordStepDirection direction);
    explicit MoveButton(RecordStepDirection direction) : direction_(direction) {}

    /// Null: none.
    void SetDecoration(const Ref<Decoration>& decoration);

protected:
    Ref<IGameState> GetGame() const override;
    void OnHeld(PointerButton button, float seconds) override;
    Text GetHoverText() const override { return PairLabel(direction_, Context()); }

private:
    const RecordStepDirection direction_;
    WeakRef<Decoration> decoration_;
};

}
