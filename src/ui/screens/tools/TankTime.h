#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "base/BigInteger.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/ModePanel.h"

namespace game {

/// Shows how long the water of the player's tank has been running, and lets time pass. A sign tells when a filter needs care.
class TankTimePanel final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at);
    void Update() override;

protected:
    void Follow() override { Refresh(); }
    void Refresh() override;

private:
    void Advance(TimeSpanKind span);

    Ref<TextLabel> time_;
    Ref<engine::GameObject> alert_;
    BigInteger shown_;
};

}
