/*
 * Builds the upgrades of a game from a fixed table of offers and stores how far each has been
 * bought. The saved form is a version byte followed by one record per upgrade, matched by id when
 * it is read back. The table supplies labels and prices anew, so a save holds only progress.
 */
#include "state/UpgradeRegistry.h"
#include "core/texts/LocalizedText.h"
#include "persistence/streams/StoredObject.h"
#include "records/catalogue/SkipWatch.h"

namespace game {

namespace {

/// The stored form of one upgrade.
struct StoredUpgrade : StoredObject<StoredUpgrade> {
    // The second byte is stored between the id and the level. Without it, the fields after it
    // would shift in existing saves.
    std::uint8_t id = 0, unused = 0;
    UpgradeProgress progress;
    static void Fields(auto& stream, auto& upgrade) {
        stream.Fields(upgrade.id, upgrade.unused, upgrade.progress.level, upgrade.progress.isSoldOut);
    }
};

/// Version 0 stored no upgrades.
constexpr std::uint8_t StoredVersion = 1;

struct Offer {
    std::string_view label, text;
    AmountKind kind;
    int price;
};
constexpr Offer Extra[]{{"Upgrade.Level1", "Upgrade.Extra", AmountKind::Ten, 100}};
constexpr Offer Further[]{
    {"Upgrade.Level1", "Upgrade.Further", AmountKind::Unit, 1},
    {"Upgrade.Level2", "Upgrade.Further", AmountKind::Unit, 2},
};
/// The levels of each upgrade, indexed by its id.
constexpr std::span<const Offer> Upgrades[]{Extra, Further};

}

UpgradeRegistry::UpgradeRegistry(const Ref<IGameState>& owner) : context_(owner->Context()) {
    for (auto& offers : Upgrades) {
        std::vector<UpgradeTier> tiers;
        for (auto& [label, text, kind, price] : offers)
            tiers.push_back({LocalizedText::Create(label, context_), LocalizedText::Create(text, context_), {kind, price}});
        // The id is the position in the table: the first upgrade gets 0, the next 1. Saves refer
        // to these ids, so new upgrades belong at the end.
        upgrades_.push_back(New<TieredUpgrade>(owner, std::uint8_t(upgrades_.size()), std::move(tiers)));
    }
}

Ref<TieredUpgrade> UpgradeRegistry::TryGet(std::uint8_t id) const {
    auto at = std::find_if(upgrades_.begin(), upgrades_.end(), [&](auto& upgrade) { return upgrade->Id() == id; });
    return at == upgrades_.end() ? nullptr : *at;
}

Bytes UpgradeRegistry::ExportState() const {
    DataWriter writer(context_);
    writer.WriteByte(StoredVersion);
    for (auto& upgrade : upgrades_) writer.WriteObject(StoredUpgrade{.id = upgrade->Id(), .progress = upgrade->Progress().Value()});
    return writer.Finish();
}

void UpgradeRegistry::RestoreState(const Bytes& saved) {
    RestoreOrSkip(context_, typeid(*this), [&] {
        std::vector<StoredUpgrade> stored;
        // Empty data and version 0 both leave the list empty, which resets all upgrades below.
        if (!saved.empty()) {
            DataReader reader(context_, saved);
            auto version = reader.ReadByte();
            if (version > StoredVersion) throw UnsupportedVersionException();
            while (version == StoredVersion && reader.Remaining()) stored.push_back(reader.ReadObject<StoredUpgrade>());
        }
        // Changes begin only after everything has been read, so an exception in the reader leaves
        // the current progress as it was.
        for (auto& upgrade : upgrades_) upgrade->SetProgress({});
        for (auto& each : stored) {
            if (auto upgrade = TryGet(each.id)) upgrade->SetProgress(each.progress);
            else SkipWatch::NoteSkip();
        }
    });
}

}
