/*
 * Maps the outcomes of selling or removing a decoration to results with this type's own numbering,
 * and picks the texts that go with them.
 */
#pragma once
#include "records/containers/SetCodes.h"

namespace game {

/// The codes of decorations: those of most sets, with other numbers for the results of selling.
struct DecorationCodes : SetCodes {
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, Refused, Locked, AtMinimum };

    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound,
                                                           RemoveResult::Locked};
    static constexpr auto AddTexts = AddTextsOf(TextCatalog::Key435, TextCatalog::Key436);
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::Locked, TextCatalog::Key452}};

    using SetCodes::ToResult;
    // Locked isn't among these results, and two places share Failed, so a result can't always be
    // traced back to its RemoveCode.
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotFound, Failed, Refused, AtMinimum, Failed}, code);
    }
};

}
