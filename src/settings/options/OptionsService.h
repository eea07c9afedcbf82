/*
 * Keeps the options in one map that serves lookup and storage alike. Values are stored page by
 * page: a load or save touches only the options that StoredOn finds for the given page. The saved
 * state of a game is the Game page under another interface, so ExportState and RestoreState run
 * through the same Save and Load as a direct call.
 */
#pragma once
#include "api/IAgeingOption.h"
#include "api/ISavedState.h"
#include "base/Map.h"
#include "settings/options/IOptionsService.h"
#include "settings/options/OptionEntries.h"

namespace game {

class OptionsService final : public IOptionsService, public IAgeingOption, public ISavedStateOf<SavedStateId::Options> {
public:
    explicit OptionsService(ServiceContainer& context);

    Ref<IOptionEntry> GetOption(OptionKind kind) const override;
    const OptionEntries& GetOptions(std::optional<GameKind> game) override;
    void ApplyToGame(IGameState& game) override;
    void Load(const Bytes& bytes, OptionPage page) override;
    Bytes Save(OptionPage page) const override;

    bool IsAgeingOff() const override { return nothingAges_->Current(); }

    Bytes ExportState() const override { return Save(OptionPage::Game); }
    void RestoreState(const Bytes& saved) override { Load(saved, OptionPage::Game); }

private:
    // Takes the key from the entry itself, so that the two can't disagree.
    template <class Entry> void Add(const Ref<Entry>& entry) { entries_.Add(entry->Kind(), entry); }
    /// Returns null unless the option is stored on this page.
    IStoredOption* StoredOn(OptionPage page, OptionKind kind) const;
    void Read(const Bytes& bytes, OptionPage page);
    void Reset(OptionPage page);
    OptionEntries ContentEntries() const;

    ServiceContainer& context_;
    /// In the order in which they are listed and stored.
    Map<OptionKind, Ref<IOptionEntry>> entries_;
    // Kept by its own type besides the map of plain entries, so that IsAgeingOff reads the value
    // without a lookup or a cast.
    Ref<BoolOptionEntry> nothingAges_ = New<BoolOptionEntry>(OptionKind::NothingAges);
    std::optional<OptionEntries> listWithoutGame_;
    std::array<std::optional<OptionEntries>, AllGameKinds.size()> listsByGame_;
};

}
