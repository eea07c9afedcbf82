#pragma once
#include "records/RecordCodes.h"
#include "records/RecordTexts.h"
#include "records/money/PaidCodes.h"
#include "text/keys/CommonKeys.h"

namespace game {

/// The codes of most modules that keep their records in sets. A module with other numbers defines a struct of the same shape.
/// A result without a text of its own is shown as `Action.NotNow`.
struct SetCodes {
    // Returned by the container and its rule
    enum class AddCode : std::uint8_t { Ok, Full, Unsuitable, Error, Forbidden, Discouraged };
    enum class RemoveCode : std::uint8_t { Ok, NotFound, Error, Refused, AtMinimum };
    enum class ReplaceCode : std::uint8_t { Ok, NotFound, AlreadyPresent, Error, Refused };
    // Returned by buying and selling
    enum class AddResult : std::uint8_t { Done, NotAllowed, NoRoom, Unsuitable, Failed, Forbidden, Discouraged };
    enum class RemoveResult : std::uint8_t { Done, NotFound, Refused, Locked, Failed, AtMinimum };

    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotFound, RemoveCode::AtMinimum};
    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotFound,
                                                       ReplaceCode::AlreadyPresent};
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound,
                                                           RemoveResult::Locked};

    /// Builds a module's texts for "no room for another record" and "the record is unsuitable".
    static constexpr std::array<ResultText<AddResult>, 2> AddTextsOf(std::string_view noRoom, std::string_view unsuitable) {
        return {{{AddResult::NoRoom, noRoom}, {AddResult::Unsuitable, unsuitable}}};
    }
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::Locked, CommonKeys::Locked}};

    /// Discouraged becomes Failed: only fish have it as a result.
    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        return Translate({Done, NoRoom, Unsuitable, Failed, Forbidden, Failed}, code);
    }
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotFound, Failed, Refused, AtMinimum, Failed}, code);
    }
};

}
