#pragma once
#include "modules/fish/SpeciesLink.h"
#include "records/naming/FieldBinding.h"

namespace game {

/// The link to a species that the player bred. It belongs to one game, and has the name that the player gave it.
class BredSpeciesLink final : public SpeciesLink, public IBoundField {
public:
    /// Loads the data on first use.
    BredSpeciesLink(IGameState& holder, const TypedValue& identity);

    Ref<IGameState> Holder() const { return holder_.Lock(); }
    /// `FirstParent` and `SecondParent` throw ArgumentError if the parent is unknown.
    const Ref<SpeciesLink>& FirstParent() const { return firstParent_.Value(); }
    const Ref<SpeciesLink>& SecondParent() const { return secondParent_.Value(); }
    /// Returns the sum of the parents' prices.
    Amount CombinedAmounts() const;

    RecordKind Kind() const override { return RecordKind::BredSpecies; }
    FieldBinding& Name() { return name_; }
    std::string GetDisplayName() const override { return name_.GetText()->GetString(); }

    /// Adds the link and those of both parents.
    void CollectIdentified(IdentifiedSet& found) override;

private:
    Ref<SpeciesLink> ResolveParent(TypedValue ParentPair::*parent) const;

    WeakRef<IGameState> holder_;
    mutable LazyValue<Ref<SpeciesLink>> firstParent_, secondParent_;
    FieldBinding name_;
};

}
