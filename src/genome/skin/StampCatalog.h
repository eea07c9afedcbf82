#pragma once
#include "base/Map.h"
#include "engine/assets/Sprite.h"
#include "engine/scene/Component.h"

namespace game {

/// A sprite that can be stamped on a fish.
struct CatalogEntry {
    std::uint16_t id = 0;
    Ref<engine::Sprite> sprite;

    bool operator==(const CatalogEntry&) const = default;
};

/// Finds stamps by id. There is one in the scene; `StampStock::AddToScene` puts it there.
class StampCatalog : public engine::Component {
public:
    using Entries = std::vector<CatalogEntry>;

    /// Of two entries with one id the first stays, and the other is logged.
    StampCatalog(const Entries& primary, const std::array<Entries, 4>& secondary);

    /// Returns the scene's catalogue, or an empty reference.
    static Ref<StampCatalog> Instance();
    static void ClearInstance();

    /// Returns an empty reference for an unknown id.
    Ref<engine::Sprite> GetById(std::uint16_t id) const;
    /// False for a primary entry, and for one that isn't listed.
    bool IsSecondary(const CatalogEntry& entry) const;
    const Map<std::uint16_t, CatalogEntry>& GetIdMap() const { return byId_; }
    /// Whether each id is a secondary one.
    const Map<std::uint16_t, bool>& GetMembershipMap() const { return membership_; }

    /// A second catalogue destroys itself.
    void Awake() override;

private:
    void Register(const Entries& entries, bool secondary);

    Map<std::uint16_t, CatalogEntry> byId_;
    Map<std::uint16_t, bool> membership_;
};

}
