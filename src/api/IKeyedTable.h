#pragma once
#include "api/kinds/ItemCondition.h"
#include "api/kinds/ItemKind.h"
#include "api/kinds/Verdict.h"

namespace game {

class Shared;

/// An item that list filters can test.
class IKeyedTable {
public:
    /// Returns whether the item is of this kind.
    virtual bool Test(ItemKind kind) const = 0;
    /// Tests the item against an argument, such as the tank that it is meant for.
    virtual Verdict TestWith(ItemCondition condition, const Shared* argument) const = 0;

protected:
    ~IKeyedTable() = default;
};

}
