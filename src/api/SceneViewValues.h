#pragma once
#include "base/Bytes.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"
#include "engine/math/Quaternion.h"

namespace engine {
class Texture;
}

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

/// The fish in the middle of the diver's view.
struct DiveSighting {
    TypedValue species;
    float size = 0;
    float progress = 0;       ///< of its observation, from 0 to 1
    bool isInReach = false;   ///< whether it is near enough to be observed
};

/// A dive site from above. All places are fractions of its width and its length.
struct DiveMap {
    Ref<engine::Texture> ground;   ///< empty until the site has been built
    engine::Vector2 diver{0.5f, 0.5f};
    float heading = 0;                        ///< the diver's, in degrees from the far side clockwise
    std::vector<engine::Vector2> scannable;   ///< the things that are still to be scanned

    bool operator==(const DiveMap&) const = default;
};

}
