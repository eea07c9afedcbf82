#pragma once
#include "core/IContextHolder.h"
#include "core/values/IIdentified.h"
#include "scenes/pictures/DefinitionListItem.h"

namespace game {

/// Turns a definition of the catalogue into items for lists.
class DefinitionItemSource : public virtual Shared {
public:
    /// Throws NullReferenceError without a definition. The items work in the owner's context.
    DefinitionItemSource(const Ref<IIdentified>& definition, const Ref<IContextHolder>& owner)
        : key_(KeyOf(*definition)), definition_(definition), owner_(owner) {}

    /// Returns the key under which the definition's picture is kept.
    static TypedValue KeyOf(const IIdentified& definition) { return {IdentityKind::Style, definition.GetIdentity().GetKey()}; }
    const TypedValue& GetKey() const { return key_; }
    const Ref<IIdentified>& GetDefinition() const { return definition_; }

    /// Returns a new item. Throws NullReferenceError when the owner has no context.
    virtual Ref<DefinitionListItem> CreateItem() const = 0;

protected:
    ServiceContainer& Context() const { return owner_->Context(); }

private:
    const TypedValue key_;
    const Ref<IIdentified> definition_;
    const Ref<IContextHolder> owner_;
};

/// For definitions without a picture of their own: their items share one sprite, and are transparent.
class SharedImageItemSource final : public DefinitionItemSource {
public:
    using DefinitionItemSource::DefinitionItemSource;
    Ref<DefinitionListItem> CreateItem() const override;
};

}
