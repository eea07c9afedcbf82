#pragma once
#include "ui/kit/Box.h"

namespace game {

/// One of four signs, by how large a value is.
class ThresholdIconView final : public engine::Component {
public:
    struct Level {
        float from = 0;   ///< the smallest value; the first level has none
        Icon icon = Icon::None;
        engine::Color color = Style::Ink;
    };
    using Levels = std::array<Level, 4>;

    static Ref<ThresholdIconView> AddTo(const Box& at, const Levels& levels);

    /// Returns the value's level. A value that is no number has the first one.
    const Level& SetValue(float value);

private:
    Levels levels_;
    Ref<engine::TextGraphic> icon_;
};

/// The signs for a stress level.
inline constexpr ThresholdIconView::Levels StressLevels{{{.icon = Icon::Heart, .color = Style::Accent},
                                                         {.from = 0.01f, .icon = Icon::Alert, .color = Style::Warning},
                                                         {.from = 0.33f, .icon = Icon::Alert, .color = Style::Danger},
                                                         {.from = 0.66f, .icon = Icon::Warning, .color = Style::Danger}}};

}
