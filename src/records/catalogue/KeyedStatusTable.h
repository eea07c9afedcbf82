#pragma once
#include "records/catalogue/StatusRule.h"

namespace game {

/// Things sorted by what a rule says of them, each list in the order in which they came.
template <class T> class KeyedStatusTable {
public:
    /// Things that can't be asked, since they are no IKeyedTable, stay undecided.
    template <class Things> static KeyedStatusTable Build(const Things& things, const StatusRule& rule) {
        KeyedStatusTable table;
        for (auto& thing : things) {
            auto asked = dynamic_cast<const IKeyedTable*>(thing.Get());
            table.Add(thing, asked ? rule.Evaluate(*asked) : Verdict::Undecided);
        }
        return table;
    }
    void Add(Ref<T> thing, Verdict verdict) {
        auto& list = verdict == Verdict::Accepted ? accepted_ : verdict == Verdict::Rejected ? rejected_ : undecided_;
        list.push_back(std::move(thing));
    }

    const std::vector<Ref<T>>& GetAccepted() const { return accepted_; }
    const std::vector<Ref<T>>& GetRejected() const { return rejected_; }
    const std::vector<Ref<T>>& GetUndecided() const { return undecided_; }

private:
    std::vector<Ref<T>> accepted_, rejected_, undecided_;
};

}
