#include "ui/screens/title/SavedGames.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "api/IUiService.h"
#include "core/texts/LocalizedText.h"
#include "records/naming/NamedItemField.h"
#include "settings/player/IPlayerSettings.h"
#include "text/keys/CommonKeys.h"
#include "text/language/TimestampText.h"
#include "text/messages/GameMessages.h"
#include "ui/screens/title/GameKindTexts.h"

namespace game {

Text SavedGames::FactsOf(SaveSlot slot) const {
    const auto summary = SlotSummary::Of(survey_.ResultOf(slot).value.value());
    const auto date = New<TimestampText>(summary.saveTime, context_);
    const auto kind = LocalizedText::Create(TextsOf(summary.kind).name, context_);
    if (IsUnstaged(summary.kind))
        return SavedGameText(date, kind, LocalizedText::Create(FreePlayTexts.name, context_), summary.tankCount, context_);
    const auto stage =
        summary.stage == StageKind::None ? LocalizedText::Create(CommonKeys::NoValue, context_) : NameOf(summary.stage, context_);
    return SavedStagedGameText(date, PlainText::Empty(), kind, stage, context_);
}

bool SavedGames::IsRunning(SaveSlot slot) const {
    auto running = context_.Resolve<IGameStateService>().CurrentGameState();
    return running && running->Slot() == slot;
}

void SavedGames::Tell(std::string_view key) const { context_.Resolve<IUiService>().ShowWarning(LocalizedText::Create(key, context_)); }

bool SavedGames::TrySaveRunning() const {
    const auto saved = context_.Resolve<IGameStateService>().TrySave(SaveUrgency::Forced);
    if (saved) return true;
    context_.Resolve<IUiService>().ShowWarning(SaveFailedText(saved.Kind(), context_));
    return false;
}

bool SavedGames::TryChoose(SaveSlot slot) {
    if (!TrySaveRunning()) return false;
    Refresh();   // its file may have changed or vanished while the menu was open
    if (!IsLoadable(StateOf(slot))) {
        Tell("Game.LoadFailed");
        return false;
    }
    context_.Resolve<IGameStateService>().Settings().slot = slot;
    return true;
}

bool SavedGames::TryChooseLatest() {
    Refresh();
    survey_.SelectLatestSlot();
    return TryChoose(context_.Resolve<IGameStateService>().Settings().slot);
}

bool SavedGames::TryPrepareNew(GameKind kind, const Text& name) {
    if (!TrySaveRunning()) return false;
    Refresh();
    const auto free = survey_.FindFreeSlot();
    if (!free) {
        Tell("Game.NoFreeSlot");
        return false;
    }
    auto& settings = context_.Resolve<IGameStateService>().Settings();
    settings.slot = *free;
    settings.mode = kind;
    auto& slotName = context_.Resolve<IPlayerSettings>().GetNamedItem(*free).Name();
    slotName.SetText({});   // whatever the slot's last game was called
    slotName.TrySetText(name);
    return true;
}

void SavedGames::Copy(SaveSlot slot) {
    if (IsRunning(slot) && !TrySaveRunning()) return;
    if (!survey_.CopySlot(slot)) Tell("Game.CopyFailed");
}

void SavedGames::Delete(SaveSlot slot) {
    if (IsRunning(slot)) return Tell("Game.DeleteCurrent");
    const auto deleted = survey_.DeleteSlot(slot);
    if (deleted) return;
    context_.Resolve<IErrorReporter>().Report(typeid(*this), deleted.Exception());
    Tell("Game.DeleteFailed");
}

}
