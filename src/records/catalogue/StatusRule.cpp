#include "records/catalogue/StatusRule.h"
#include "text/EnumLabels.h"
#include "text/keys/CommonKeys.h"

namespace game {

KindLabel::KindLabel(std::uint8_t kind) : StatusRule(EnumLabels::FixedText(kind)), kind_(kind) {}
const Ref<KindLabel>& KindLabel::Always() {
    static const auto label = New<KindLabel>(0);
    return label;
}
const Ref<KindLabel>& KindLabel::Never() {
    static const auto label = New<KindLabel>(1);
    return label;
}
Verdict KindLabel::Evaluate(const IKeyedTable& thing) const {
    if (kind_ <= 1) return kind_ == 0 ? Verdict::Accepted : Verdict::Rejected;
    return thing.Test(kind_) ? Verdict::Accepted : Verdict::Rejected;
}

KeyedStatusRule::KeyedStatusRule(std::uint8_t kind, Ref<Shared> argument)
    : StatusRule(kind == 2 ? CommonKeys::Size : CommonKeys::Empty), kind_(kind), argument_(std::move(argument)) {}
Verdict KeyedStatusRule::Evaluate(const IKeyedTable& thing) const {
    return kind_ == 0 ? Verdict::Accepted : thing.TestWith(kind_, argument_.Get());
}

KindFilter::KindFilter(Rules rules, Verdict decisive) : StatusRule(CommonKeys::Unknown), rules_(std::move(rules)), decisive_(decisive) {}
Verdict KindFilter::Evaluate(const IKeyedTable& thing) const {
    auto answer = rules_.empty() ? Verdict::Accepted : Verdict::Undecided;
    for (auto& rule : rules_) {
        auto verdict = rule->Evaluate(thing);
        if (verdict == decisive_) return verdict;
        if (verdict == Verdict::Accepted || verdict == Verdict::Rejected) answer = verdict;
    }
    return answer;
}

}
