/*
 * Connects lamps to the shared record operations. A rule's check answers with an AddCode or
 * RemoveCode, ToResult turns it into a result, and the constants tell generic code which values
 * mean success, failure and the like. The text tables pair a result with its message.
 */
#pragma once
#include "records/containers/SetCodes.h"
#include "text/keys/LightKeys.h"

namespace game {

/// The codes of lamps. Only those of replacing are the same as in other sets.
struct LampCodes {
    enum class AddCode : std::uint8_t { Ok, Full, Error };
    enum class RemoveCode : std::uint8_t { Ok, NotFound, Locked, Error, AtMinimum };
    using ReplaceCode = SetCodes::ReplaceCode;
    enum class AddResult : std::uint8_t { Done, NotAllowed, NoRoom, Failed };
    /// Busy: the player has locked the lamp. Locked: the tank allows no change of its lamps.
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, Busy, Locked, AtMinimum };

    // The arguments run success, error, full, which is not the order of the enum.
    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotFound, RemoveCode::AtMinimum};
    static constexpr auto Replace = SetCodes::Replace;
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound,
                                                           RemoveResult::Busy};

    static constexpr std::array AddTexts{ResultText<AddResult>{AddResult::NoRoom, LightKeys::NoRoom}};
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::Busy, CommonKeys::Locked}};

    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        // The results stand in the order of the codes' numbers: Full is 1 and gives NoRoom.
        // Reordering either list alone would mistranslate.
        return Translate({Done, NoRoom, Failed}, code);
    }
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        // Locked is 2 and AtMinimum is 4, and the sixth entry matches no named code. No code here
        // becomes Busy.
        return Translate({Done, NotFound, Locked, Failed, AtMinimum, Failed}, code);
    }
};

}
