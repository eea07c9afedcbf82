#pragma once
#include "base/Ref.h"

namespace game {

class AppearanceEntry;

/// One kind of growth in a tank, and how much of it there is in each place.
struct CoatingLayer {
    Ref<AppearanceEntry> pattern;
    float glassWeight = 0;
    float fogWeight = 0;
    float hardscapeWeight = 0;
    float plantWeight = 0;
};

}
