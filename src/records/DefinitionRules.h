#pragma once
#include "base/Ranges.h"
#include "core/values/SeededRandom.h"
#include "core/values/TypedValue.h"

namespace game {

// What built-in entries derive from their identities.

/// Returns false if the name is not a whole number.
bool NameIsMultipleOf(int divisor, const TypedValue& identity);

/// Returns 0 if the name is not a whole number that fits an int.
int NameAsNumber(const TypedValue& identity);

/// Returns a generator seeded by the identity, so that what an entry draws is the same in every run.
SeededRandom RandomFor(const TypedValue& identity);

/// Returns the range of a coating's strength: from 0 to a maximum between 0 and 2.
FloatRange CoatingRange(const TypedValue& identity);
/// Returns the strength of a new coating, which lies in its range.
float DefaultCoatingStrength(const FloatRange& range);

}
