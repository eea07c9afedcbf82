#pragma once
#include <optional>
#include <string_view>

namespace game {

/// How a sound group is to be played.
struct PlayRequest {
    float volume = 1;                       ///< a factor on the voice's own volume
    std::optional<float> pitch;             ///< replaces the voice's own pitch
    float delay = 0;                        ///< in seconds
    std::string_view variationName;         ///< empty: the group chooses
    std::optional<double> scheduledStart;   ///< on the audio clock
    bool continuesChain = false;            ///< the previous play of a chained group asks for this one
    bool noLoop = false;
};

}
