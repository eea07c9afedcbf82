/*
 * Keeps what belongs to a game as a whole and moves it to and from a snapshot. Loading has two
 * steps: Restore takes over the plain values at once, but only holds the species names and the
 * states of tables and services, which ApplyNames and RestoreSavedStates hand out later. Until
 * then CreateSnapshot writes the held data back, so a save in between still carries what was
 * loaded.
 */
#include "state/IdentifiedRecord.h"
#include "api/IGameApi.h"
#include "core/IErrorReporter.h"
#include "core/texts/PlainText.h"
#include "modules/fish/BredSpeciesLink.h"
#include "records/catalogue/SkipWatch.h"
#include "state/UpgradeRegistry.h"
#include "state/collections/IdentityCategory.h"
#include "state/progress/GameProgress.h"
#include "state/storage/IdentifiedRecordSnapshot.h"

namespace game {

IdentifiedRecord::IdentifiedRecord(IGameState& owner, const TallySnapshot& tally, std::uint64_t identitySeries)
    : owner_(owner), tally_(tally), identities_(identitySeries) {}

IdentifiedRecord::~IdentifiedRecord() = default;

UpgradeRegistry& IdentifiedRecord::GetUpgradeRegistry() {
    // The registry is given a Ref to the game, but its upgrades keep only a WeakRef, so the game
    // does not keep itself alive through them.
    if (!upgrades_) upgrades_ = std::make_unique<UpgradeRegistry>(&owner_);
    return *upgrades_;
}

GameProgress& IdentifiedRecord::GetProgress() {
    if (!progress_) progress_ = std::make_unique<GameProgress>(owner_, tally_);
    return *progress_;
}

void IdentifiedRecord::OnObjectSignal(std::int64_t amount) {
    accumulator_ += amount;
    GetProgress().OnObjectSignal();
}

void IdentifiedRecord::SetMark(std::uint8_t code) {
    // If this call throws, the old mark stays.
    Context().Resolve<IGameApi>().OnMarkChanged(code);
    mark_ = code;
}

std::vector<ParameterSetKind> IdentifiedRecord::GetLevelCategories() const {
    if (!overview_) return {};
    return {ParameterSetKind::Overview};
}

ParameterSet IdentifiedRecord::GetLevels(ParameterSetKind category, const WaterBody* water) const {
    if (category == ParameterSetKind::Overview && overview_) return *overview_;
    return water ? ParameterSets::GetSet(category, *water) : ParameterSets::GetFixedSet(category);
}

void IdentifiedRecord::SetLevel(ParameterSetKind category, std::size_t place, ParameterKind parameter) {
    // Works on a copy of the page. The first valid change thus stores the whole default overview
    // with one place replaced, and from then on GetLevels returns that copy, even if the new
    // parameter equals the old one.
    auto levels = GetLevels(category);
    if (category != ParameterSetKind::Overview || place >= levels.size() || std::size_t(parameter) >= ParameterKindCount) return;
    levels[place] = parameter;
    overview_ = levels;
}

Map<std::string, std::string> IdentifiedRecord::BuildNameMap() const {
    Map<std::string, std::string> names;
    // A species can be listed more than once, as collected and in tanks. GetOrAdd leaves one entry
    // for each identity.
    for (auto& identity : CollectIdentities(owner_, IdentityCategory::Species))
        if (auto species = owner_.FindBredSpeciesLink(identity)) names.GetOrAdd(identity.GetText()) = species->GetDisplayName();
    return names;
}

void IdentifiedRecord::ApplyNames() {
    if (!loadedNames_) return;
    for (const auto& [key, name] : *loadedNames_)
        if (auto species = owner_.FindBredSpeciesLink(TypedValue::Parse(key))) species->Name().SetText(TextFactory::FromPlainString(name));
    // Later snapshots take the names from the species themselves. Loaded names that found no
    // species are dropped here.
    loadedNames_.reset();
}

IdentifiedRecordSnapshot IdentifiedRecord::CreateSnapshot() {
    IdentifiedRecordSnapshot snapshot{
        .saveCount = saveCount_, .identity = identity_.ToBytes(), .mark = mark_, .accumulated = accumulator_, .states = ExportStates()};
    for (const auto& [key, name] : loadedNames_ ? *loadedNames_ : BuildNameMap()) {
        snapshot.nameKeys.push_back(key);
        snapshot.nameTexts.push_back(name);
    }
    // Writes nothing for an unchanged overview, so such a game shows the default page after
    // loading.
    for (auto category : GetLevelCategories()) {
        snapshot.levelCategories.push_back(std::uint8_t(category));
        auto& levels = snapshot.levelValues.emplace_back();
        for (auto parameter : GetLevels(category)) levels.push_back(std::uint8_t(parameter));
    }
    return snapshot;
}

void IdentifiedRecord::Restore(const IdentifiedRecordSnapshot& saved) {
    // Goes first because it throws for a damaged identity, which then leaves the other fields
    // untouched.
    identity_ = Uuid::FromBytes(saved.identity);
    saveCount_ = saved.saveCount;
    mark_ = saved.mark;
    accumulator_ = saved.accumulated;
    SetLoadedStates(saved.states);

    loadedNames_.emplace();
    // Three keys with two texts give two names: surplus entries are ignored. A repeated key keeps
    // its last text.
    for (std::size_t index = 0; index < std::min(saved.nameKeys.size(), saved.nameTexts.size()); ++index)
        loadedNames_->GetOrAdd(saved.nameKeys[index]) = saved.nameTexts[index];

    for (std::size_t index = 0; index < saved.levelCategories.size(); ++index) {
        // Throws if a category has no list of values. Single values that are out of range are
        // ignored by SetLevel.
        auto& levels = saved.levelValues.at(index);
        for (std::size_t place = 0; place < levels.size(); ++place)
            SetLevel(ParameterSetKind(saved.levelCategories[index]), place, ParameterKind(levels[place]));
    }
}

ISavedState* IdentifiedRecord::FindOwner(SavedStateId id) {
    using enum SavedStateId;
    switch (id) {
        case FieldRules: return Context().Find<ISavedStateOf<FieldRules>>();
        case Options: return Context().Find<ISavedStateOf<Options>>();
        case Upgrades: return &GetUpgradeRegistry();
        case Steam: return Context().Find<ISavedStateOf<Steam>>();
        case Ui: return Context().Find<ISavedStateOf<Ui>>();
        case GameService: return Context().Find<ISavedStateOf<GameService>>();
        default: return GetProgress().FindOwner(id);
    }
}

void IdentifiedRecord::SetLoadedStates(SavedStates states) {
    loadedStates_ = std::move(states);
    restorePending_ = true;
}

void IdentifiedRecord::RestoreSavedStates() {
    for (std::size_t index = 0; index < SavedStateCount; ++index) {
        RestoreOrSkip(Context(), typeid(*this), [&] {
            if (auto keeper = FindOwner(SavedStateId(index))) keeper->RestoreState(loadedStates_.bytes[index]);
        });
    }
    // Cleared only after the loop, so an export that happens while the states are being handed out
    // still returns the loaded bytes.
    restorePending_ = false;
}

SavedStates IdentifiedRecord::ExportStates() {
    auto states = loadedStates_;
    if (restorePending_) return states;
    for (std::size_t index = 0; index < SavedStateCount; ++index) {
        ReportErrors(Context(), typeid(*this), [&] {
            const auto id = SavedStateId(index);
            auto keeper = FindOwner(id);
            if (!keeper) return;
            auto bytes = keeper->ExportState();
            // Checked before the slot is written, so the loaded bytes survive. A length equal to
            // the limit still fits.
            if (std::ssize(bytes) > SavedStates::MaxLength(id)) throw DataFormatException("A state is too long to be saved.");
            states[id] = std::move(bytes);
        });
    }
    return states;
}

}
