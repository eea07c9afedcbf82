#pragma once
#include "base/Ref.h"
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

}
