#pragma once
#include "api/kinds/TimeSpanKind.h"
#include "base/BigInteger.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

class ITank;

/// Shows how long the water of a tank has been running, and lets time pass. A sign tells when a filter needs care.
class TankTimeView final : public ContextBehaviour {
public:
    static Ref<TankTimeView> AddTo(const Box& at);

    Ref<engine::GameObject> alert;   ///< active while a filter needs care

    /// Null shows nothing new.
    void Follow(const Ref<ITank>& tank);
    void Update() override;

private:
    struct StepButton;
    Ref<StepButton> AddButton(const Box& at, TimeSpanKind span);
    void Advance(TimeSpanKind span);
    void Show(const ITank& tank);

    Ref<HoverView> alertHint_;
    Ref<TextLabel> time_;
    std::vector<Ref<StepButton>> buttons_;
    WeakRef<ITank> tank_;
    BigInteger shown_;
    double shownAt_ = 0;   ///< on the program's clock
};

}
