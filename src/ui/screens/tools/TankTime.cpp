#include "ui/screens/tools/Tools.h"
#include "ui/views/ModePanel.h"
#include "ui/views/TankTimeView.h"

namespace game {

namespace {

/// The time of the player's tank.
class TankTimePanel final : public ModePanel {
public:
    Ref<TankTimeView> time;

protected:
    void Follow() override { time->Follow(GetTank()); }
    void Release() override { time->Follow({}); }
};

}

Ref<ModePanel> Tools::BuildTankTime(const Box& at) {
    auto panel = at.Add<TankTimePanel>();
    auto row = at.Row({.spacing = 0});
    row.Part("Margin", {.width = Style::Small});
    panel->time = TankTimeView::AddTo(row, /*hasSentence=*/true);
    return panel;
}

}
