#pragma once
#include "core/ContextBehaviour.h"
#include "ui/kit/Box.h"
#include "ui/service/RateMeter.h"

namespace game {

/// The frames per second, while the player's option for it is on.
class FrameRateView final : public ContextBehaviour {
public:
    static Ref<FrameRateView> AddTo(const Box& at);
    /// The label's object is active while the rate is shown.
    explicit FrameRateView(const Ref<TextLabel>& label) : label_(label) {}

    void OnEnable() override;
    void Update() override;

private:
    static constexpr float Interval = 0.5f;   ///< seconds

    void Show(float rate);

    Ref<TextLabel> label_;
    RateMeter meter_{Interval};
    float shown_ = 0;
};

}
