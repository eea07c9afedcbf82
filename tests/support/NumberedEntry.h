#pragma once
#include "api/IKeyedTable.h"
#include "core/values/IIdentified.h"
#include "core/values/TypedValue.h"

namespace game {

/// What a list can show, with a number for a name. Lists recognise it by that, even if it is another object.
struct NumberedEntry : IIdentified, IKeyedTable {
    explicit NumberedEntry(int number) : identity(IdentityKind::Style, std::to_string(number)), number(number) {}
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(ItemKind kind) const override { return kind == (number % 2 ? ItemKind::Tetra : ItemKind::Barb); }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }

    TypedValue identity;
    int number;
};

}
