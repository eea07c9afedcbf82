#pragma once
#include "api/IKeyedTable.h"
#include "base/Ref.h"
#include <string_view>
#include <vector>

namespace game {

/// A condition by which lists are filtered, with the label that players see.
class StatusRule : public virtual Shared {
public:
    explicit StatusRule(std::string_view label) : label_(label) {}
    /// A key of the text catalogue.
    std::string_view Label() const { return label_; }
    virtual Verdict Evaluate(const IKeyedTable& item) const = 0;

private:
    std::string_view label_;
};

/// Accepts the items of one kind. Its label is the kind's text.
class KindLabel : public StatusRule {
public:
    explicit KindLabel(ItemKind kind);
    static const Ref<KindLabel>& Always();
    static const Ref<KindLabel>& Never();
    ItemKind Kind() const { return kind_; }
    Verdict Evaluate(const IKeyedTable& item) const override;

private:
    ItemKind kind_;
};

/// Tests items against an argument.
class KeyedStatusRule final : public StatusRule {
public:
    explicit KeyedStatusRule(ItemCondition kind, Ref<Shared> argument = {});
    Verdict Evaluate(const IKeyedTable& item) const override;

private:
    ItemCondition kind_;
    Ref<Shared> argument_;
};

/// Combines several rules. Undecided verdicts are ignored; an empty filter accepts every item.
class KindFilter final : public StatusRule {
public:
    using Rules = std::vector<Ref<StatusRule>>;
    /// Accepts an item that no rule rejects.
    static Ref<KindFilter> All(Rules rules) { return New<KindFilter>(std::move(rules), Verdict::Rejected); }
    /// Accepts an item that at least one rule accepts.
    static Ref<KindFilter> Any(Rules rules) { return New<KindFilter>(std::move(rules), Verdict::Accepted); }
    /// Evaluation stops at the first rule that returns `decisive`.
    KindFilter(Rules rules, Verdict decisive);
    Verdict Evaluate(const IKeyedTable& item) const override;

private:
    Rules rules_;
    Verdict decisive_;
};

}
