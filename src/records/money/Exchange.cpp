/*
 * Exchanges one item for another through SettleFor and tells the tally only afterwards; if the
 * owner can't pay, it returns before either tally call.
 */
#include "records/money/Exchange.h"
#include "api/ITally.h"
#include "core/IErrorReporter.h"

namespace game {

RecordChangeCode SettleExchange(const PaidRecord& record, const Traded& bought, const Traded& sold, FunctionRef<void()> change) {
    auto& owner = *record.owner;
    auto result = RecordChangeCode(SettleFor(owner, bought.amount, sold.amount, PaidCodesOf<RecordChangeCode>, [&] {
        change();
        return RecordChangeCode::Done;
    }));
    if (result != RecordChangeCode::Done) return result;
    // Each call has its own guard, so an exception here doesn't stop the removal from being
    // counted.
    ReportErrors(record.context, record.type, [&] { owner.GetTally().OnRecordAdded(bought.item, bought.amount); });
    ReportErrors(record.context, record.type, [&] { owner.GetTally().OnRecordRemoved(sold.item, sold.amount); });
    return result;
}

}
