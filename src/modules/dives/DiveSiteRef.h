#pragma once
#include "modules/dives/DiveSite.h"

namespace game {

/// A dive site that is yet to be created: a seed, and a name that the player can edit beforehand.
class DiveSiteRef final : public virtual Shared, public IBoundField {
public:
    /// An empty name means the default one. A seed with an identity recreates the site that had it.
    DiveSiteRef(DiveSite::Seed seed, const Text& name);
    /// Returns a reference to one variant of a catalogue entry, with the default name.
    static Ref<DiveSiteRef> At(const Ref<DiveSiteLink>& link, int choice = 0);

    RecordKind Kind() const override { return DiveSiteModule::Kind; }
    ServiceContainer& Context() const { return seed_.link->Context(); }
    const Ref<DiveSiteLink>& GetLink() const { return seed_.link; }
    FieldBinding& Name() { return name_; }
    const FieldBinding& Name() const { return name_; }

    /// Returns a reference to the first variant of another entry, with the same name and identity.
    Ref<DiveSiteRef> WithLink(const Ref<DiveSiteLink>& link) const;
    Ref<DiveSite> CreateRecord(const Ref<IGameState>& owner) const;

private:
    DiveSite::Seed seed_;
    FieldBinding name_;
};

}
