#include "audio/groups/GroupVariations.h"

namespace game {

void GroupVariations::SetVariationPitch(std::string_view /*groupName*/, std::optional<std::string_view> /*variationName*/,
                                        float /*pitch*/) {
    // TODO(music): build
}

}
