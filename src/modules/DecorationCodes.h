#pragma once
#include "records/containers/SetCodes.h"

namespace game {

/// The codes of decorations: as most sets have them, but for the numbers of what is given up.
struct DecorationCodes : SetCodes {
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, Refused, Locked, AtMinimum };

    static constexpr GiveUpCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound,
                                                             RemoveResult::Locked};
    static constexpr auto AddTexts = AddTextsOf(TextCatalog::Key435, TextCatalog::Key436);
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::Locked, TextCatalog::Key452}};

    using SetCodes::ToResult;
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotFound, Failed, Refused, AtMinimum, Failed}, code);
    }
};

}
