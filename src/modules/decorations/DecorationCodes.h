/*
 * Supplies the result codes and texts for adding, replacing and removing decorations, on top of
 * the shared set codes, and translates a plain remove code into the removal result.
 */
#pragma once
#include "records/containers/SetCodes.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/DecorationKeys.h"

namespace game {

/// The codes of decorations: those of most sets, with other numbers for replacing and selling.
struct DecorationCodes : SetCodes {
    enum class ReplaceCode : std::uint8_t { Ok, NotFound, AlreadyPresent, Refused, Error };
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, Refused, Locked, AtMinimum };

    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotFound,
                                                       ReplaceCode::AlreadyPresent};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound,
                                                           RemoveResult::Locked};
    static constexpr auto AddTexts = AddTextsOf(DecorationKeys::NoRoom, DecorationKeys::Unsuitable);
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::Locked, CommonKeys::Locked}};

    using SetCodes::ToResult;
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        // The list doesn't follow RemoveResult's own order: AtMinimum has the number 5 but stands
        // fifth, before a second Failed. Locked is absent, so this translation doesn't yield it.
        return Translate({Done, NotFound, Failed, Refused, AtMinimum, Failed}, code);
    }
};

}
