#include "state/IdentifiedRecord.h"
#include "api/IGameApi.h"
#include "core/IErrorReporter.h"
#include "state/UpgradeRegistry.h"

namespace game {

IdentifiedRecord::IdentifiedRecord(IGameState& owner, std::uint64_t identitySeries) : owner_(owner), identities_(identitySeries) {}

IdentifiedRecord::~IdentifiedRecord() = default;

UpgradeRegistry& IdentifiedRecord::GetUpgradeRegistry() {
    if (!upgrades_) upgrades_ = std::make_unique<UpgradeRegistry>(&owner_);
    return *upgrades_;
}

void IdentifiedRecord::SetMark(std::uint8_t code) {
    Context().Resolve<IGameApi>().OnMarkChanged(code);
    mark_ = code;
}

ISavedState* IdentifiedRecord::KeeperOf(SavedStateId id) {
    using enum SavedStateId;
    switch (id) {
        case FieldRules: return Context().Find<ISavedStateOf<FieldRules>>();
        case Options: return Context().Find<ISavedStateOf<Options>>();
        case Upgrades: return &GetUpgradeRegistry();
        case Steam: return Context().Find<ISavedStateOf<Steam>>();
        case Ui: return Context().Find<ISavedStateOf<Ui>>();
        case GameService: return Context().Find<ISavedStateOf<GameService>>();
        default: return nullptr;
    }
}

void IdentifiedRecord::SetLoadedStates(SavedStates states) {
    loadedStates_ = std::move(states);
    awaitsHandOut_ = true;
}

void IdentifiedRecord::HandOutStates() {
    for (std::size_t index = 0; index < SavedStateCount; ++index) {
        ReportErrors(Context(), typeid(*this), [&] {
            if (auto keeper = KeeperOf(SavedStateId(index))) keeper->RestoreState(loadedStates_.bytes[index]);
        });
    }
    awaitsHandOut_ = false;
}

SavedStates IdentifiedRecord::ExportStates() {
    auto states = loadedStates_;
    if (awaitsHandOut_) return states;
    for (std::size_t index = 0; index < SavedStateCount; ++index) {
        ReportErrors(Context(), typeid(*this), [&] {
            if (auto keeper = KeeperOf(SavedStateId(index))) states.bytes[index] = keeper->ExportState();
        });
    }
    return states;
}

}
