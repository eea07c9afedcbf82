/*
 * Judges items for list filters. Single rules give a fixed verdict or ask the item through Test or
 * TestWith, while KindFilter runs its rules in order and merges their verdicts. Evaluate changes
 * no rule, so one instance can serve several filters.
 */
#include "records/catalogue/StatusRule.h"
#include "text/EnumLabels.h"
#include "text/keys/CommonKeys.h"

namespace game {

KindLabel::KindLabel(ItemKind kind) : StatusRule(EnumLabels::FixedText(kind)), kind_(kind) {}
const Ref<KindLabel>& KindLabel::Always() {
    // Created on the first call; later calls return the same instance.
    static const auto label = New<KindLabel>(ItemKind::Always);
    return label;
}
const Ref<KindLabel>& KindLabel::Never() {
    static const auto label = New<KindLabel>(ItemKind::Never);
    return label;
}
Verdict KindLabel::Evaluate(const IKeyedTable& item) const {
    // Always and Never are settled here, so the item is never asked about them.
    if (kind_ == ItemKind::Always) return Verdict::Accepted;
    if (kind_ == ItemKind::Never) return Verdict::Rejected;
    return item.Test(kind_) ? Verdict::Accepted : Verdict::Rejected;
}

KeyedStatusRule::KeyedStatusRule(ItemCondition kind, Ref<Shared> argument)
    : StatusRule(kind == ItemCondition::FitsSize ? CommonKeys::Size : CommonKeys::Empty), kind_(kind), argument_(std::move(argument)) {}
Verdict KeyedStatusRule::Evaluate(const IKeyedTable& item) const {
    return kind_ == ItemCondition::Always ? Verdict::Accepted : item.TestWith(kind_, argument_.Get());
}

KindFilter::KindFilter(Rules rules, Verdict decisive) : StatusRule(CommonKeys::Unknown), rules_(std::move(rules)), decisive_(decisive) {}
Verdict KindFilter::Evaluate(const IKeyedTable& item) const {
    // Holds the latest non-decisive verdict. With Rejected decisive, Undecided then Accepted gives
    // Accepted; if every rule is undecided, so is the filter.
    auto result = rules_.empty() ? Verdict::Accepted : Verdict::Undecided;
    for (auto& rule : rules_) {
        auto verdict = rule->Evaluate(item);
        if (verdict == decisive_) return verdict;
        if (verdict == Verdict::Accepted || verdict == Verdict::Rejected) result = verdict;
    }
    return result;
}

}
