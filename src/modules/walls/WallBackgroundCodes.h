/*
 * Holds the codes for adding, removing and replacing a wall background, and translates them in two
 * steps. The codes at the level of the set become results through `ToResult`, and results become
 * the `RecordChangeCode` of an exchange through `ToChange`. The translation lists are matched to
 * the enumerators by number, so an enumerator can't be moved or inserted without changing the
 * lists that go with it.
 */
#pragma once
#include "records/containers/SetCodes.h"
#include "text/keys/TankKeys.h"

namespace game {

/// The codes of wall backgrounds, which don't share their numbers with other sets.
struct WallBackgroundCodes {
    enum class AddCode : std::uint8_t { Ok, Full, Error, Refused };
    enum class RemoveCode : std::uint8_t { Ok, Refused, AtMinimum, Error, Held, NotFound };
    enum class ReplaceCode : std::uint8_t { Ok, AlreadyPresent, NotFound, Error, Refused };
    // The number 3 is left out, so `Failed` is 4 and `Refused` is 5. A list indexed by this enum
    // needs an entry for the gap.
    enum class AddResult : std::uint8_t { Done, NotAllowed, NoRoom, Failed = 4, Refused };
    enum class RemoveResult : std::uint8_t { Done, Refused, Failed, NotFound, Held };

    // The arguments go by role and not by number: success, error, then the full set, although
    // `Full` comes before `Error` in the enum.
    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotFound, RemoveCode::AtMinimum};
    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotFound,
                                                       ReplaceCode::AlreadyPresent};
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound};

    static constexpr std::array AddTexts{ResultText<AddResult>{AddResult::NoRoom, TankKeys::NoRoomForWallBackground}};
    static constexpr std::span<const ResultText<RemoveResult>> RemoveTexts{};

    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        return Translate({Done, NoRoom, Failed, Refused, Failed}, code);
    }
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        // Several codes share one result: both `AtMinimum` (2) and `Error` (3) become `Failed`,
        // while `Held` (4) and `NotFound` (5) keep their own.
        return Translate({Done, Refused, Failed, Failed, Held, NotFound, Failed}, code);
    }
    /// Translate the rule's refusal of an exchange.
    static constexpr RecordChangeCode ToChange(AddResult code) {
        using enum RecordChangeCode;
        // `Same` stands at position 3, the number that `AddResult` leaves out. Without an entry
        // there, `Failed` (4) and `Refused` (5) would each be read one place too far.
        return Translate({Done, NotPaid, Failed, Same, Failed, Refused, Failed}, code);
    }
    static constexpr RecordChangeCode ToChange(RemoveResult code) {
        using enum RecordChangeCode;
        return Translate({Done, NotThere, Failed, Failed, Refused, Failed}, code);
    }

    /// Returns whether the screens show this result to the player.
    static constexpr bool IsFailure(RemoveResult result) { return result != RemoveResult::Done && result != RemoveResult::Refused; }
};

}
