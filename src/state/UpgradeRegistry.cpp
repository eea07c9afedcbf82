#include "state/UpgradeRegistry.h"
#include "core/IErrorReporter.h"
#include "core/LocalizedText.h"
#include "persistence/StoredObject.h"

namespace game {

namespace {

/// The stored form of one upgrade.
struct StoredUpgrade : StoredObject<StoredUpgrade> {
    std::uint8_t id = 0, unused = 0;
    UpgradeProgress progress;
    static void Fields(auto& stream, auto& upgrade) {
        stream.Fields(upgrade.id, upgrade.unused, upgrade.progress.level, upgrade.progress.isSoldOut);
    }
};

/// The first version kept nothing.
constexpr std::uint8_t StoredVersion = 1;

struct Offer {
    std::uint8_t id;
    std::string_view label, text;
    AmountKind kind;
    int price;
};
/// The levels of each upgrade stand together, in their order.
constexpr Offer Offers[]{
    {0, "Upgrade.Level1", "Upgrade.Extra", AmountKind::Ten, 100},
    {1, "Upgrade.Level1", "Upgrade.Further", AmountKind::Unit, 1},
    {1, "Upgrade.Level2", "Upgrade.Further", AmountKind::Unit, 2},
};

}

UpgradeRegistry::UpgradeRegistry(const Ref<IGameState>& owner) : context_(owner->Context()) {
    std::vector<UpgradeTier> tiers;
    for (auto offer = std::begin(Offers); offer != std::end(Offers); ++offer) {
        tiers.push_back({LocalizedText::Create(offer->label, context_), LocalizedText::Create(offer->text, context_), {offer->kind, offer->price}});
        if (offer + 1 == std::end(Offers) || offer[1].id != offer->id)
            upgrades_.push_back(New<TieredUpgrade>(owner, offer->id, std::exchange(tiers, {})));
    }
}

Ref<TieredUpgrade> UpgradeRegistry::TryGet(std::uint8_t id) const {
    auto at = std::find_if(upgrades_.begin(), upgrades_.end(), [&](auto& upgrade) { return upgrade->Id() == id; });
    return at == upgrades_.end() ? nullptr : *at;
}

Bytes UpgradeRegistry::Save() const {
    DataWriter writer(context_);
    writer.WriteByte(StoredVersion);
    for (auto& upgrade : upgrades_) writer.WriteObject(StoredUpgrade{.id = upgrade->Id(), .progress = upgrade->Progress().Value()});
    return writer.Finish();
}

void UpgradeRegistry::Load(const Bytes& saved) {
    Guarded(*this, false, [&] {
        std::vector<StoredUpgrade> stored;
        if (!saved.empty()) {
            DataReader reader(context_, saved);
            auto version = reader.ReadByte();
            if (version > StoredVersion) throw UnsupportedVersionException();
            while (version == StoredVersion && reader.Remaining()) stored.push_back(reader.ReadObject<StoredUpgrade>());
        }
        for (auto& upgrade : upgrades_) upgrade->SetProgress({});
        for (auto& each : stored)
            if (auto upgrade = TryGet(each.id)) upgrade->SetProgress(each.progress);
        return true;
    });
}

}
