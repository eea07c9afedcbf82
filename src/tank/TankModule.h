/*
 * Gathers the types, codes and texts that describe tanks to the generic record containers and to
 * buying and selling. A set or its rule answers with a code, ToResult turns that into the result
 * of a purchase or sale, and the text tables give some results their own message. The record types
 * are only declared here, so that including the header stays cheap.
 */
#pragma once
#include "api/kinds/FailureCode.h"
#include "api/kinds/RecordKind.h"
#include "core/values/IdentityKind.h"
#include "records/RecordCodes.h"
#include "records/RecordTexts.h"
#include "text/keys/TankKeys.h"
#include <array>

namespace game {

template <class Data> class ModuleLink;

/// The tanks of a game. A result without a text of its own is shown as `Action.NotNow`.
struct TankModule {
    using Record = class ITank;
    using Data = struct TankData;
    using Service = class ITankModel;

    static constexpr RecordKind Kind = RecordKind::Tank;
    static constexpr IdentityKind Identity = IdentityKind::Tank, Source = IdentityKind::TankModel;
    static constexpr FailureCode Failure = FailureCode::Tank;

    // Returned by the set and its rule
    enum class AddCode : std::uint8_t { Ok, Full, Error, Refused };
    // The order of the enumerators is part of ToResult: a new one needs an entry at the same
    // position there.
    enum class RemoveCode : std::uint8_t { Ok, NotFound, Error, Refused, AtMinimum };
    enum class ReplaceCode : std::uint8_t { Ok, NotFound, AlreadyPresent, Error };
    // Returned by buying and selling
    enum class AddResult : std::uint8_t { Done, NotAllowed, NoRoom, Failed, Refused };
    // The numbers do not match those of RemoveCode: 3 is AtMinimum here but Refused there. Convert
    // with ToResult, not with a cast.
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, AtMinimum, Refused };

    // The codes are passed by role, not in the order of the enum. They share one type, so a swap
    // would still compile.
    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotFound, RemoveCode::AtMinimum};
    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotFound,
                                                       ReplaceCode::AlreadyPresent};
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    // TankRules::CheckInTankSet compares the answer of CanSell with the first of these.
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound};

    static constexpr std::array AddTexts{ResultText<AddResult>{AddResult::NoRoom, TankKeys::NoRoom}};
    static constexpr std::array RemoveTexts{ResultText<RemoveResult>{RemoveResult::AtMinimum, TankKeys::LastOne}};

    // The list follows the order of AddCode: Full has the number 1 and becomes NoRoom. NotAllowed
    // does not come from here.
    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        return Translate({Done, NoRoom, Failed, Refused, Failed}, code);
    }
    // AtMinimum has the number 4 in RemoveCode, so it stands fifth, after Refused.
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotFound, Failed, Refused, AtMinimum, Failed}, code);
    }
};

using TankDefinitionLink = ModuleLink<TankData>;

}
