#pragma once
#include "engine/ui/layout/RectTransform.h"
#include "motion/transitions/ViewTransition.h"

namespace game {

/// The side on which a hidden object lies. The numbers are fixed.
enum class SlideDirection : std::uint8_t { Left, Right, Up, Down };

/// Slides an object by multiples of its own width or height, away from the anchored position that it was given. It starts where the object is.
class SlideTransition final : public ViewTransition {
public:
    struct Look {
        SlideDirection direction = SlideDirection::Left;
        float hiddenOffset = 1;
        float shownOffset = 0;
    };
    SlideTransition(TransitionSettings settings, const Look& look);

private:
    void Play(bool isShowing, const std::string* completionMessage) override;
    engine::Vector2 OffsetOf(float lengths) const;

    const Look look_;
    Ref<engine::RectTransform> rect_;
    const engine::Vector2 home_;
};

}
