#pragma once
#include "ui/views/ActionButtonView.h"

namespace game {

/// The signs of a pair of brushes: of both, and of what the first and its opposite do.
struct BrushIcons {
    Icon tool, first, opposite;
};

/// A button for a pair of brushes. While they are taken, it shows which of them each button of the mouse uses.
class BrushButton final : public engine::Component {
public:
    Ref<ActionButtonView> view;

    static Ref<BrushButton> AddTo(const Box& at, const BrushIcons& icons);
    explicit BrushButton(const BrushIcons& icons) : icons_(icons) {}

    void Refresh();
    /// The Shift key swaps the brushes while it is held.
    void Update() override;

private:
    void ShowSides();

    const BrushIcons icons_;
    Ref<engine::TextGraphic> left_, right_;
    bool isReversed_ = false;
};

}
