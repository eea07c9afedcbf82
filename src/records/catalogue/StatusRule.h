#pragma once
#include "api/IKeyedTable.h"
#include "base/Ref.h"
#include <string_view>
#include <vector>

namespace game {

/// A condition by which lists are filtered, and the text under which people choose it.
class StatusRule : public virtual Shared {
public:
    explicit StatusRule(std::string_view label) : label_(label) {}
    /// A key of the text catalogue.
    std::string_view Label() const { return label_; }
    virtual Verdict Evaluate(const IKeyedTable& thing) const = 0;

private:
    std::string_view label_;
};

/// Asks about one kind, under the kind's own text. Kind 0 accepts and kind 1 rejects whatever comes.
class KindLabel : public StatusRule {
public:
    explicit KindLabel(std::uint8_t kind);
    static const Ref<KindLabel>& Always();
    static const Ref<KindLabel>& Never();
    std::uint8_t Kind() const { return kind_; }
    Verdict Evaluate(const IKeyedTable& thing) const override;

private:
    std::uint8_t kind_;
};

/// Asks about one kind in view of something else. Kind 0 accepts whatever comes.
class KeyedStatusRule final : public StatusRule {
public:
    explicit KeyedStatusRule(std::uint8_t kind, Ref<Shared> argument = {});
    Verdict Evaluate(const IKeyedTable& thing) const override;

private:
    std::uint8_t kind_;
    Ref<Shared> argument_;
};

/// Several rules as one. Rules that don't judge a thing don't count; without any rule everything is accepted.
class KindFilter final : public StatusRule {
public:
    using Rules = std::vector<Ref<StatusRule>>;
    /// Accepts what no rule rejects.
    static Ref<KindFilter> All(Rules rules) { return New<KindFilter>(std::move(rules), Verdict::Rejected); }
    /// Accepts what some rule accepts.
    static Ref<KindFilter> Any(Rules rules) { return New<KindFilter>(std::move(rules), Verdict::Accepted); }
    /// The first rule that answers `decisive` ends the matter.
    KindFilter(Rules rules, Verdict decisive);
    Verdict Evaluate(const IKeyedTable& thing) const override;

private:
    Rules rules_;
    Verdict decisive_;
};

}
