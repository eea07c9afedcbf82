#pragma once
#include "records/money/PaidCodes.h"
#include <cstddef>

namespace game {

/// Which number of a module's own codes stands for which outcome. Rules and records may answer any other number:
/// that is a refusal, and whoever asked gets it unchanged.
template <class Code> struct AddCodes {
    Code ok, failed, full;
    constexpr bool IsOk(Code code) const { return code == ok; }
};
template <class Code> struct RemoveCodes {
    Code ok, failed, notFound, atMinimum = notFound;
    constexpr bool IsOk(Code code) const { return code == ok; }
};
template <class Code> struct ReplaceCodes {
    Code ok, failed, notFound, duplicate;
    constexpr bool IsOk(Code code) const { return code == ok; }
};

/// The same for who gives a record up; a locked one stays where it is.
template <class Code> struct GiveUpCodes {
    Code ok, failed, notFound, locked = notFound;
    constexpr bool IsOk(Code code) const { return code == ok; }
};

/// How a change of the order ends; the same for all modules.
enum class MoveOutcome : std::uint8_t { Done, Failed, NotFound, NotApplicable };

/// How it ends to buy a record in exchange for another; the same for all modules. The numbers are fixed.
enum class RecordChangeCode : std::uint8_t { Done, NotThere, NotPaid, Same, NothingNew, NothingHeld, OtherMount = 8, Failed, Refused };
template <>
inline constexpr PaidCodes<RecordChangeCode> PaidCodesOf<RecordChangeCode>{RecordChangeCode::Done, RecordChangeCode::NotPaid,
                                                                           RecordChangeCode::Failed};

/// Turns one of a module's codes into another: row i is the answer for code i, the last row for all that follow.
template <class To, class From, std::size_t N> constexpr To Translate(const To (&rows)[N], From code) {
    auto at = static_cast<std::size_t>(code);
    return rows[at < N ? at : N - 1];
}

/// Which of a set's records an operation is about; any other number means none. The numbers are fixed.
enum class RecordScope : std::uint8_t { Unlocked, All };

}
