#include "state/slots/SlotSurvey.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "core/values/TimestampProvider.h"
#include "persistence/files/SlotPaths.h"
#include "records/naming/NamedItemField.h"
#include "records/pictures/AssetSlotLoader.h"
#include "state/slots/SlotStores.h"
#include "state/storage/SaveFileNames.h"

namespace game {

static bool IsEmpty(SlotState state) { return state == SlotState::Empty; }
static Timestamp SaveTimeOf(const GameStateSnapshot& saved) { return FromLocalDateTime(saved.clockData.lastSeenTime); }

SlotState Classify(const LoadResult<GameStateSnapshot>& read) {
    if (auto& game = read.value) {
        if (game->refused) return SlotState::Newer;
        return game->version < SaveVersion ? SlotState::Older : SlotState::Current;
    }
    if (read.code == LoadStatus::NothingStored) return SlotState::Empty;
    return read.code == LoadStatus::Undecodable ? SlotState::Unreadable : SlotState::Failed;
}

SlotSummary SlotSummary::Of(const GameStateSnapshot& saved) {
    auto& identity = saved.identifiedRecord.identity;
    return {.kind = saved.kind,
            .startTime = FromLocalDateTime(saved.clockData.startTime),
            .saveTime = SaveTimeOf(saved),
            .stage = saved.CurrentStage(),
            .tankCount = int(saved.listPartData.tanks.size()),
            .identity = std::ssize(identity) == Uuid::Length ? std::optional(Uuid::FromBytes(identity)) : std::nullopt};
}

SlotSurvey::SlotSurvey(ServiceContainer& context) : context_(context), results_(AllSaveSlots.size(), {LoadStatus::NothingStored}) {}

void SlotSurvey::Run() {
    auto& stores = context_.Resolve<IGameStateService>().Stores();
    for (auto slot : AllSaveSlots) results_[std::size_t(slot)] = stores.LoadGame(slot);
}

std::vector<SaveSlot> SlotSurvey::SlotsWhere(bool (*isWanted)(SlotState)) const {
    std::vector<SaveSlot> slots;
    for (auto slot : AllSaveSlots)
        if (isWanted(StateOf(slot))) slots.push_back(slot);
    return slots;
}

SlotSurvey::Totals SlotSurvey::GetTotals() const {
    Totals totals;
    for (auto slot : SlotsWhere(IsLoadable)) {
        ++totals.loadable;
        totals.minVersion = std::min<std::int32_t>(totals.minVersion, GameOf(slot).version);
        totals.maxVersion = std::max<std::int32_t>(totals.maxVersion, GameOf(slot).version);
    }
    totals.nonEmpty = int(AllSaveSlots.size() - SlotsWhere(IsEmpty).size());
    totals.problems = totals.nonEmpty - totals.loadable;
    return totals;
}

std::optional<SettingsTakeOver> SlotSurvey::GetSettingsTakeOver() const {
    const auto slots = SlotsWhere(IsLoadable);
    if (slots.empty()) return {};
    auto& newest = GameOf(std::ranges::max(slots, {}, [&](SaveSlot slot) { return GameOf(slot).version; }));
    return SettingsTakeOver{newest.identifiedRecord.oldSettings, newest.version};
}

std::optional<SaveSlot> SlotSurvey::FindFreeSlot() const {
    const auto slots = SlotsWhere(IsEmpty);
    return slots.empty() ? std::nullopt : std::optional(slots.front());
}

Timestamp SlotSurvey::PlausibleSaveTimeOf(SaveSlot slot) const {
    const auto now = context_.Resolve<TimestampProvider>().Now();
    if (auto saved = SaveTimeOf(GameOf(slot)); saved <= now) return saved;
    std::error_code error;
    const auto written =
        std::filesystem::last_write_time(SlotPath(slot).GetFilePath(context_, {std::string(SaveFileNames::SavedGame)}), error);
    if (error) return Timestamp::min();
    const auto time = std::chrono::time_point_cast<Timestamp::duration>(std::chrono::file_clock::to_sys(written));
    return time <= now ? time : Timestamp::min();
}

void SlotSurvey::SelectLatestSlot() const {
    const auto slots = SlotsWhere(IsLoadable);
    if (slots.empty()) return;
    const auto latest = std::ranges::max(slots, {}, [&](SaveSlot slot) { return PlausibleSaveTimeOf(slot); });
    context_.Resolve<IGameStateService>().Settings().slot = latest;
}

void SlotSurvey::ArchiveSummaries() {
    if (hasArchived_) return;
    hasArchived_ = true;
    auto& archive = context_.Resolve<IGameStateService>().Stores().MainStore();
    for (auto slot : SlotsWhere([](SlotState state) { return state == SlotState::Current; })) {
        auto& game = GameOf(slot);
        ReportErrors(context_, typeid(*this),
                     [&] { archive.Save(game, {Uuid::FromBytes(game.identifiedRecord.identity).ToString()}).outcome.ThrowIfFailed(); });
    }
}

Result<SaveSlot> SlotSurvey::CopySlot(SaveSlot source) {
    Run();   // a slot may have been saved in since the last survey
    if (!IsLoadable(StateOf(source))) return Outcome::FromMessage("The slot holds no game that can be copied.", SlotStores::FailureStatus);
    auto& games = context_.Resolve<IGameStateService>();
    auto free = SlotsWhere(IsEmpty);
    if (auto running = games.CurrentGameState()) std::erase(free, running->Slot());
    if (free.empty()) return Outcome::FromMessage("No slot is free.", SlotStores::FailureStatus);

    const auto target = free.front();
    const auto copied = games.Stores().CopyToSlot(GameOf(source), source, target);
    Run();
    if (!copied.outcome) return copied.outcome;
    auto& settings = context_.Resolve<IPlayerSettings>();
    settings.GetNamedItem(target).Name().TrySetText(settings.GetNamedItem(source).Name().TextForCopy());
    return target;
}

static void DeleteFilesOf(SaveSlot slot, ServiceContainer& context) {
    auto& stores = context.Resolve<IGameStateService>().Stores();
    AssetSlotLoader::DeleteAllIn(context, slot).ThrowIfFailed();
    for (auto& folder :
         {stores.TankThumbnailStore(slot).Path(), stores.BredSpeciesThumbnailStore(slot).Path(), stores.ItemStore(slot).Path()})
        if (folder.DirectoryExists(context)) folder.DeleteDirectory(context, true).ThrowIfFailed();
    stores.SaveStore(slot).Delete({std::string(SaveFileNames::SavedGame)}, SlotStores::FailureStatus).ThrowIfFailed();
}

Outcome SlotSurvey::DeleteSlot(SaveSlot slot) {
    auto running = context_.Resolve<IGameStateService>().CurrentGameState();
    if (running && running->Slot() == slot) return Outcome::FromMessage("The running game can't be deleted.", SlotStores::FailureStatus);
    const auto deleted = Attempt(SlotStores::FailureStatus, [&] { DeleteFilesOf(slot, context_); });
    if (deleted) context_.Resolve<IPlayerSettings>().GetNamedItem(slot).Name().SetText({});
    Run();
    return deleted;
}

}
