#pragma once
#include "ui/kit/Box.h"

namespace game {

/// A dial from good at the left to bad at the right.
class NeedleView final : public engine::Component {
public:
    static Ref<NeedleView> AddTo(const Box& at, const Extent& extent);

    Ref<engine::RectTransform> needle;   ///< upright while it isn't turned; may be missing

    /// Turns the needle: 0 is the left end and 1 the right one.
    void SetValue(float value);

private:
    static constexpr float Sweep = 176;   ///< degrees
};

}
