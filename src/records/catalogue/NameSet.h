#pragma once
#include "api/IKeyedTable.h"
#include "base/Ref.h"
#include <optional>
#include <span>
#include <string>
#include <unordered_set>

namespace game {

/// The argument of ItemCondition::IncludedIn and NotExcluded.
class NameSet final : public virtual Shared {
public:
    explicit NameSet(std::span<const std::string> names) : names_(names.begin(), names.end()) {}
    bool Contains(const std::string& name) const { return names_.contains(name); }

private:
    std::unordered_set<std::string> names_;
};

/// Tests IncludedIn and NotExcluded for an item with this tag. Returns nothing for other conditions, or if the argument is no NameSet.
inline std::optional<Verdict> TestTag(const std::string& tag, ItemCondition condition, const Shared* argument) {
    auto names = dynamic_cast<const NameSet*>(argument);
    if (!names || (condition != ItemCondition::IncludedIn && condition != ItemCondition::NotExcluded)) return {};
    return names->Contains(tag) == (condition == ItemCondition::IncludedIn) ? Verdict::Accepted : Verdict::Rejected;
}

}
