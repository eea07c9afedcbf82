#pragma once
#include "base/Map.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

class BredSpeciesLink;
class IGameState;

/// A game's table of links to bred species. All references to a species share one link, which lives as long as one of them does.
class BredSpeciesLinks {
public:
    explicit BredSpeciesLinks(IGameState& game) : game_(game) {}

    /// Returns null if the identity is not that of a bred species, or the catalogue doesn't know the species or one of its parents.
    Ref<BredSpeciesLink> Find(const TypedValue& identity);
    /// Removes the entries whose links are destroyed, and returns their species in the order in which they were first found.
    std::vector<TypedValue> RemoveExpired();

private:
    IGameState& game_;
    Map<TypedValue, WeakRef<BredSpeciesLink>> links_;
};

}
