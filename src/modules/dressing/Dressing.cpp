/*
 * Switches a dressing to another catalogue entry as an exchange, with the new entry's price
 * against the old one's refund value.
 */
#include "modules/dressing/Dressing.h"
#include "records/money/Exchange.h"

namespace game {

RecordChangeCode Dressing::ChangeLink(const Ref<Link>& link) {
    const Ref<Link> old = GetLink();
    if (!link) return RecordChangeCode::NothingNew;
    if (link == old) return RecordChangeCode::Same;

    auto undo = [&] {
        GetService().OnDataChanged(*link->GetOrCreate(), *old->GetOrCreate());
        SetLink(old);
    };
    auto change = [&] {
        // The service may refuse by throwing. The old link is still set then, so this call stays
        // outside UndoOnError.
        GetService().OnDataChanged(*old->GetOrCreate(), *link->GetOrCreate());
        UndoOnError([&] { SetLink(link); }, undo);
    };
    return Guarded(*this, RecordChangeCode::Failed, [&] {
        return SettleExchange(*this, {*link, link->Price()}, {*old, RefundValue()}, change);
    });
}

RecordChangeCode DressingSlot::ChangeLink(const Ref<Dressing::Link>& link) {
    const Item dressing = CurrentRecord();
    return dressing ? dressing->ChangeLink(link) : RecordChangeCode::NothingHeld;
}

}
