#pragma once
#include "engine/scene/Time.h"
#include "rendering/filters/ImageFilter.h"

namespace game {

/// Changes its own settings in each frame, as its kind's `animate` says. While it is disabled, they stand still.
class AnimatedFilter final : public ImageFilter {
public:
    using ImageFilter::ImageFilter;

    void Update() override { Kind().animate(settings_, engine::Time::DeltaTime()); }
};

}
