#pragma once
#include "records/money/PaidCodes.h"
#include <cstddef>

namespace game {

/// Map the common outcomes to a module's own codes. Rules and records may return any other code:
/// it is a refusal and reaches the caller unchanged.
template <class Code> struct AddCodes { Code ok, failed, full; };
template <class Code> struct RemoveCodes { Code ok, failed, notFound, atMinimum = notFound; };
template <class Code> struct ReplaceCodes { Code ok, failed, notFound, duplicate; };

/// The results of selling a record, named like those of removing one.
template <class Code> struct SellCodes { Code ok, failed, notFound, locked = notFound; };

/// The result of reordering; the same for all modules.
enum class MoveOutcome : std::uint8_t { Done, Failed, NotFound, NotApplicable };

/// The result of buying a record in exchange for another; the same for all modules. The numbers are fixed.
enum class RecordChangeCode : std::uint8_t { Done, NotThere, NotPaid, Same, NothingNew, NothingHeld, OtherMount = 8, Failed, Refused };
template <>
inline constexpr PaidCodes<RecordChangeCode> PaidCodesOf<RecordChangeCode>{RecordChangeCode::Done, RecordChangeCode::NotPaid,
                                                                           RecordChangeCode::Failed};

/// Translates one of a module's codes: row i is the result for code i, and the last row for all higher codes.
template <class To, class From, std::size_t N> constexpr To Translate(const To (&rows)[N], From code) {
    auto at = static_cast<std::size_t>(code);
    return rows[at < N ? at : N - 1];
}

/// Selects the records of a set that an operation applies to; any other number selects none. The numbers are fixed.
enum class RecordScope : std::uint8_t { Unlocked, All };

}
