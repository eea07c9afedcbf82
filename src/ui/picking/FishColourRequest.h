#pragma once
#include "modules/fish/Fish.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Opens the screen on which the player recolours a fish. The screen changes only the candidate, which is in no tank.
struct FishColourRequest final : ScreenRequest {
    /// The slots that the player has changed by hand, and not by stepping to another colouring since.
    struct EditedSlots {
        std::vector<std::uint8_t> tinted, weighted;
    };

    const Ref<Fish> candidate;
    /// Takes over the candidate's colours. The screen has closed.
    std::function<void(const EditedSlots& edited)> confirm;

    explicit FishColourRequest(const Ref<Fish>& candidate)
        : ScreenRequest(candidate->Context(), ScreenId::FishColours), candidate(candidate) {}
};

}
