#pragma once
#include "engine/ui/canvas/CanvasGroup.h"
#include "motion/transitions/ViewTransition.h"

namespace game {

/// Fades an object with all that stands on it. While it is hidden or disappearing, the pointer passes through.
class FadeTransition final : public ViewTransition {
public:
    struct Look {
        float hiddenAlpha = 0;
        std::string updateMessage;   ///< sent in each step with the alpha, for `SetAlpha`
    };
    FadeTransition(TransitionSettings settings, Look look);

    /// The target's group, added when there was none.
    engine::CanvasGroup& GetCanvasGroup() const { return *group_; }
    void SetAlpha(float alpha) { group_->alpha = alpha; }

private:
    void Play(bool isShowing, const std::string* completionMessage) override;

    const Look look_;
    Ref<engine::CanvasGroup> group_;
    float visibleAlpha_ = 1;
};

}
