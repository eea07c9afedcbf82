#pragma once
#include "motion/transitions/ViewTransition.h"

namespace game {

/// Lets an object grow and shrink in its plane.
class ScaleTransition final : public ViewTransition {
public:
    struct Look {
        float hiddenScale = 0.8f;
        float shownScale = 1;
        std::string updateMessage;   ///< sent in each step with the scale, for `SetScale`
    };
    ScaleTransition(TransitionSettings settings, Look look);

    void SetScale(float scale);

private:
    void Play(bool isShowing, const std::string* completionMessage) override;

    const Look look_;
};

}
