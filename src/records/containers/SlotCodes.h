#pragma once
#include "records/RecordCodes.h"
#include "records/RecordTexts.h"
#include "records/money/PaidCodes.h"

namespace game {

/// The codes of the modules that keep one record in a slot. A result without a text of its own is shown as `Action.NotNow`.
struct SlotCodes {
    // Returned by the container and its rule
    enum class AddCode : std::uint8_t { Ok, Occupied, Error, Refused };
    enum class RemoveCode : std::uint8_t { Ok, NotHeld, Error, Refused };
    enum class ReplaceCode : std::uint8_t { Ok, NotHeld, Same, Error, Refused };
    // Returned by buying and selling
    enum class AddResult : std::uint8_t { Done, NotAllowed, Occupied, Failed, Refused };
    enum class RemoveResult : std::uint8_t { Done, NotHeld, Failed, Refused };

    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Occupied};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotHeld};
    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotHeld, ReplaceCode::Same};
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotHeld};

    /// Whether the slot keeps its record when a file has none for it, or an unknown one.
    static constexpr bool KeepsRecordIfNoneLoads = false;

    static constexpr std::span<const ResultText<AddResult>> AddTexts{};
    static constexpr std::span<const ResultText<RemoveResult>> RemoveTexts{};

    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        return Translate({Done, Occupied, Failed, Refused, Failed}, code);
    }
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotHeld, Failed, Refused, Failed}, code);
    }
};

}
