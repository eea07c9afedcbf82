#pragma once
#include "base/Bytes.h"
#include "core/values/TypedValue.h"
#include "engine/math/Quaternion.h"

namespace game {

/// Where a marker for one of a tank's sides stands on the screen.
struct ViewSetting {
    engine::Vector3 screenPoint{};
    engine::Quaternion rotation = engine::Quaternion::identity;
    bool isHidden = true;
};

/// A screenshot, and the tank or dive site that it shows.
struct ThumbnailRecord {
    TypedValue subject;
    Bytes png;
    int width = 0;
    int height = 0;
};

/// The fish that the diver's panel shows.
struct DiveSighting {
    TypedValue species;
    float size = 0;
    float progress = 0;   ///< of its observation, from 0 to 1
};

}
