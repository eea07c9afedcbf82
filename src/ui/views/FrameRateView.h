#pragma once
#include "core/ContextBehaviour.h"
#include "ui/kit/Box.h"
#include "ui/service/RateMeter.h"

namespace game {

/// The frames per second, while the player's option for it is on. It lies at the upper edge and takes no clicks.
class FrameRateView final : public ContextBehaviour {
public:
    /// Adds it above what the parent has so far.
    static Ref<FrameRateView> AddTo(engine::GameObject& parent);

    Ref<engine::GameObject> shade;   ///< active while the rate is shown
    Ref<TextLabel> label;

    void OnEnable() override;
    void Update() override;

private:
    static constexpr float Interval = 0.5f;   ///< seconds

    void Show(float rate);

    RateMeter meter_{Interval};
    float shown_ = 0;
};

}
