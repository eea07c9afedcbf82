#pragma once
#include "ui/actions/ItemActions.h"
#include "ui/switches/GameSwitches.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/ModePanel.h"
#include <span>

namespace game {

/// What a bar offers, from top to bottom. Every bar is a constant:
///
///     constexpr ActionSign StageTankActions[] = {{ItemAction::Edit, Icon::Pencil}, {ItemAction::View, Icon::Eye}};
///     constexpr ModeBarFacts StageTankBar{.look = ActionButtonLook::Row, .actions = StageTankActions, .step = ButtonsStep::Hide};
struct ActionSign {
    ItemAction action;
    Icon icon;
};
struct ViewSign {
    const ViewSwitchRow* row;
    Icon icon;
};
/// A button that hides all bars, or brings them back.
enum class ButtonsStep : std::uint8_t { None, Hide, Show };

struct ModeBarFacts {
    ActionButtonLook look = ActionButtonLook::Icon;
    std::span<const ActionSign> actions = {};
    bool opensHome = false;                    ///< with a button below the actions, as Escape does
    std::span<const ViewSign> switches = {};   ///< of the view, in a row below these
    bool bringsCameraBack = false;             ///< with a button in that row that moves the camera to the front
    ButtonsStep step = ButtonsStep::None;      ///< the last of that row
};

/// A bar of buttons for what the player can do in a mode. The button of the present mode is lit.
class ModeBar final : public ModePanel {
public:
    /// The facts must outlive the bar.
    static Ref<ModePanel> Build(const Box& at, const ModeBarFacts& facts);
    explicit ModeBar(const ModeBarFacts& facts) : facts_(facts) {}

protected:
    void Follow() override;
    void Refresh() override;

private:
    ActionButton ActionEntry(const ActionSign& sign);
    ActionButton HomeEntry();
    ActionButton SwitchEntry(const ViewSign& sign);
    ActionButton CameraEntry();
    ActionButton StepEntry();
    void ToggleButtons();

    const ModeBarFacts& facts_;
    std::vector<Ref<ActionButtonView>> switches_;
};

}
