#pragma once
#include "base/Ref.h"
#include "core/values/TypedValue.h"
#include <unordered_map>
#include <vector>

namespace game {

class DecorationGroup;

/// A game's index of its groups of decorations. It keeps none of them alive; groups add and remove themselves.
class DecorationGroupLinks {
public:
    /// Returns null if no group has the identity. If a saved group was loaded more than once, returns the latest.
    Ref<DecorationGroup> Find(const TypedValue& identity) const;

    void Add(DecorationGroup& group);
    void ForgetDestroyed(const TypedValue& identity);

private:
    std::unordered_map<TypedValue, std::vector<WeakRef<DecorationGroup>>> groups_;
};

}
