/*
 * Sorts items into three lists by what a rule says of them. Build asks the rule about each item
 * and passes the verdict to Add, which appends the item to the matching list, so input order
 * survives within a group.
 */
#pragma once
#include "records/catalogue/StatusRule.h"

namespace game {

/// Items grouped by a rule's verdict. Each group keeps the input order.
template <class T> class KeyedStatusTable {
public:
    /// Items that don't implement IKeyedTable are undecided.
    template <class Items> static KeyedStatusTable Build(const Items& items, const StatusRule& rule) {
        KeyedStatusTable table;
        for (auto& item : items) {
            // A failed cast gives null, so the rule is not asked and the item is still kept.
            auto testable = dynamic_cast<const IKeyedTable*>(item.Get());
            table.Add(item, testable ? rule.Evaluate(*testable) : Verdict::Undecided);
        }
        return table;
    }
    void Add(Ref<T> item, Verdict verdict) {
        // Any verdict other than Accepted or Rejected ends up in the undecided list.
        auto& list = verdict == Verdict::Accepted ? accepted_ : verdict == Verdict::Rejected ? rejected_ : undecided_;
        list.push_back(std::move(item));
    }

    const std::vector<Ref<T>>& GetAccepted() const { return accepted_; }
    const std::vector<Ref<T>>& GetRejected() const { return rejected_; }
    const std::vector<Ref<T>>& GetUndecided() const { return undecided_; }

private:
    std::vector<Ref<T>> accepted_, rejected_, undecided_;
};

}
