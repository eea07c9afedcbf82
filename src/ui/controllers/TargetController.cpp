#include "ui/controllers/TargetController.h"
#include "api/IGameOptions.h"
#include "api/IStoredAsset.h"
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "state/stages/StatePart.h"
#include "state/target/TargetRef.h"
#include "tank/definition/TankData.h"
#include "text/keys/DiveKeys.h"
#include "text/keys/TankKeys.h"
#include "text/messages/RecordMessages.h"
#include "ui/controllers/DiveSiteTexts.h"
#include "ui/files/FileDialogService.h"
#include "ui/files/FileTexts.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/TankRequests.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

namespace {

template <class Record> using Receiver = std::function<void(const Ref<Record>&)>;

/// What the controller has to know about a kind of record.
template <class Record> struct TargetFacts;

template <> struct TargetFacts<ITank> {
    using Module = TankModule;
    static constexpr std::span<const ResultText<Module::AddResult>> AddTexts = Module::AddTexts;
    static constexpr std::span<const ResultText<Module::RemoveResult>> RemoveTexts = Module::RemoveTexts;
    static constexpr std::string_view NoRoomKey = TankKeys::NoRoom, NotInFileKey = "Tank.NotInFile";

    static Ref<ScreenRequest> PickerRequest(IGameState& game, const Receiver<ITank>& chosen, const Action& dismissed, const Action& leave) {
        auto request = New<TankChooserRequest>(game, chosen, dismissed);
        request->leave = leave;
        return request;
    }
    static TankSet& SetOf(const IGameState& game) { return game.GetTankSet(); }
    static TargetRef TargetOf(const Ref<ITank>& tank) { return TargetRef::ForTank(tank); }
    static bool CanChangeIn(const IGameState&) { return true; }
    static Ref<ITank> Clone(const ITank& tank) {
        auto copy = tank.Clone(tank.Owner(), true);
        copy->Name().SetText(tank.Name().TextForCopy());
        return copy;
    }
    static Outcome Complete(ITank& copy, const ITank& tank) {
        tank.Context().Resolve<IPreviewSource>().CopyPreview(tank, copy);
        return copy.CopyWallBackgroundStatesFrom(tank);
    }
    static auto SaveFile(FileDialogService& files, const Ref<ITank>& tank) { return files.SaveTankFile(tank); }
    static auto LoadFile(FileDialogService& files, const Ref<IGameState>& game) { return files.LoadTankFile(game); }
    static void CountTargeted(ITally& tally, const ITank& tank) { tally.OnTankTargeted(&tank); }
    /// A tank with living water takes more with it than can be bought again.
    static Text RemoveNote(const ITank& tank, ServiceContainer& context) {
        if (tank.GetRules().CheckWaterReady() != TankAvailability::Available) return {};
        return LocalizedText::Create("Tank.RemoveNote", context);
    }
};

template <> struct TargetFacts<DiveSite> {
    using Module = DiveSiteModule;
    static constexpr std::span<const ResultText<Module::AddResult>> AddTexts = DiveSiteAddTexts;
    static constexpr std::span<const ResultText<Module::RemoveResult>> RemoveTexts{};
    static constexpr std::string_view NoRoomKey = DiveKeys::NoRoom, NotInFileKey = "Dive.NotInFile";

    static Ref<ScreenRequest> PickerRequest(IGameState& game, const Receiver<DiveSite>& chosen, const Action& dismissed, const Action&) {
        auto list = [](IGameState& owner) { return owner.GetDiveSiteSet().Items().ToArray(); };
        auto request = New<GamePickerRequest<DiveSite>>(game, ScreenId::DiveSitePicker, list, chosen, dismissed);
        request->observe = [owner = WeakRef<IGameState>(&game)](const RowObserver& observe) {
            if (auto running = owner.Lock()) observe(running->GetDiveSiteSet().Items().Changes());
        };
        return request;
    }
    static DiveSiteSet& SetOf(const IGameState& game) { return game.GetDiveSiteSet(); }
    static TargetRef TargetOf(const Ref<DiveSite>& site) { return TargetRef::ForDiveSite(site); }
    static bool CanChangeIn(const IGameState& game) { return game.GetOptions().CheckDiveSites() == OptionStatus::Allowed; }
    static Ref<DiveSite> Clone(const DiveSite& site) { return site.Duplicate(site.Owner()); }
    static Outcome Complete(DiveSite&, const DiveSite&) { return {}; }
    static auto SaveFile(FileDialogService& files, const Ref<DiveSite>& site) { return files.SaveDiveSiteFile(site); }
    static auto LoadFile(FileDialogService& files, const Ref<IGameState>& game) { return files.LoadDiveSiteFile(game); }
    static void CountTargeted(ITally& tally, const DiveSite&) { tally.OnDiveSiteTargeted(); }
    static Text RemoveNote(const DiveSite&, ServiceContainer&) { return {}; }
};

}

template <class Record> Ref<IGameState> TargetController<Record>::RequireGame(const Ref<IGameState>& game) const {
    if (!game || TargetFacts<Record>::CanChangeIn(*game)) return game;
    dialogs_.ShowWarning(LocalizedText::Create(DiveKeys::NotInThisGame, context_));
    return {};
}

template <> bool TargetController<ITank>::Require(const DialogOptions& options, const ITank* tank) const {
    return RequireTank(options, tank);
}
/// Ready-made and downloaded tanks are in no collection of the game.
template <> bool TargetController<ITank>::RequireCopyable(const DialogOptions& options, const ITank* tank) const {
    if (!tank || IsOwn(tank->GetOrigin())) return RequireTank(options, tank);
    const bool isCopyable = tank->GetRules().CheckNotSealed() == TankAvailability::Available;
    if (!isCopyable) ReportKey(options, TankKeys::CopyOff);
    return isCopyable;
}

template <> bool TargetController<DiveSite>::Require(const DialogOptions& options, const DiveSite* site) const {
    if (!site) ReportNoRecord(options);
    return site && RequireGame(site->Owner());
}

template <> bool TargetController<DiveSite>::RequireCopyable(const DialogOptions& options, const DiveSite* site) const {
    return Require(options, site);
}

// Removing

template <class Record> void TargetController<Record>::Remove(const DialogOptions& options, const Ref<Record>& record) {
    if (!Require(options, record.Get())) return;
    const Amount refund = record->RefundValue();
    auto remove = [self = Ref(this), options, record] { self->RemoveNow(options, record); };
    dialogs_.ConfirmRemoval(options, RemoveQuestion(record->Name().GetText(), context_), refund, remove,
                            TargetFacts<Record>::RemoveNote(*record, context_));
}

template <class Record> void TargetController<Record>::RemoveNow(const DialogOptions& options, const Ref<Record>& record) {
    using Facts = TargetFacts<Record>;
    if (!Require(options, record.Get())) return;
    auto game = record->Owner();
    auto& set = Facts::SetOf(*game);
    const auto index = set.Items().IndexOf(record);
    const bool wasShown = game->GetTarget() == Facts::TargetOf(record);
    auto result = set.Sell(record, RecordScope::All);
    if (result != Facts::Module::RemoveResults.ok) return Report(options, result, Facts::RemoveTexts);
    if (!wasShown) return;

    // the first one follows, but the last one gives way to its neighbour
    const auto count = set.Items().Count();
    const auto next = index < count ? 0 : index - 1;
    game->SetTarget(count > 0 ? Facts::TargetOf(set.Items()[next]) : TargetRef::ForValue(*game), TargetNotice::Announce);
}

// Copying

template <class Record> void TargetController<Record>::Copy(const DialogOptions& options, const Ref<Record>& record, const Receiver& done) {
    using Facts = TargetFacts<Record>;
    Ref<Record> copy;
    if (RequireCopyable(options, record.Get())) {
        copy = Facts::Clone(*record);
        auto result = Facts::SetOf(*record->Owner()).Buy(copy);
        if (result == Facts::Module::AddResults.ok) {
            auto completed = Facts::Complete(*copy, *record);
            if (!completed) context_.Resolve<IErrorReporter>().Report(typeid(*this), completed.Exception());
        } else {
            Report(options, result, Facts::AddTexts);
            copy = {};
        }
    }
    if (done) done(copy);
}

// Files

template <class Record> void TargetController<Record>::SaveToFile(const DialogOptions& options, const Ref<Record>& record) {
    if (!RequireCopyable(options, record.Get())) return;
    auto tell = [self = Ref(this), options](const SaveResult& saved) {
        if (IsCancelled(saved.code)) return;
        if (IsSuccess(saved.code)) self->dialogs_.ShowNotice(options, LocalizedText::Create("File.Saved", self->context_), 1);
        else self->dialogs_.ShowOutcome(options, FileTexts::NotSaved(saved.outcome, self->context_));
    };
    TargetFacts<Record>::SaveFile(context_.Resolve<FileDialogService>(), record)->OnCompleted(tell);
}

template <class Record> void TargetController<Record>::LoadFromFile(const DialogOptions& options, const Receiver& loaded) {
    using Facts = TargetFacts<Record>;
    auto game = RequireGame(modes_.GetGame());
    if (!game) return;
    if (!Facts::SetOf(*game).HasSpace()) return ReportKey(options, Facts::NoRoomKey);
    auto finish = [self = Ref(this), options, loaded](const LoadResult<Ref<Record>>& file) {
        if (IsCancelled(file.code)) return;
        if (!file.value) self->dialogs_.ShowOutcome(options, FileTexts::NotLoaded(file.outcome, Facts::NotInFileKey, self->context_));
        else if (loaded) loaded(*file.value);
    };
    Facts::LoadFile(context_.Resolve<FileDialogService>(), game)->OnCompleted(finish);
}

// Choosing

template <> void TargetController<ITank>::Create(const Receiver& created, const Action& dismissed, ItemKind shape) {
    auto game = RequireGame(modes_.GetGame());
    if (!game) return;
    auto links = context_.Resolve<ModuleLinks>().List<TankModule>({}, KindLabel(shape));
    if (links.empty()) return ReportNoRecord(AllDialogs);
    auto request = New<TankSizeRequest>(*game, NewTankConfig(game, links.front()), dismissed);
    request->buy = [self = Ref(this), owner = WeakRef(game)](const Ref<ITank>& tank) {
        auto running = owner.Lock();
        if (!running || self->modes_.GetGame() != running) return false;
        auto result = running->GetTankSet().Buy(tank);
        if (result == TankModule::AddResults.ok) return true;
        self->Report(AllDialogs, result, TankModule::AddTexts);
        return false;
    };
    request->created = created;
    context_.Resolve<UiManager>().Open(request);
}

template <class Record> void TargetController<Record>::Choose(const Receiver& chosen, const Action& dismissed, const Action& leave) {
    auto game = RequireGame(modes_.GetGame());
    if (!game) return;
    // the screen may close because another game begins
    auto ifStillRunning = [self = Ref(this), game = WeakRef(game)] {
        auto running = self->modes_.GetGame();
        return running && running == game.Lock() ? running : nullptr;
    };
    auto show = [self = Ref(this), ifStillRunning, chosen](const Ref<Record>& record) {
        auto running = ifStillRunning();
        if (!running) return;
        if (!record) return self->ReportNoRecord(AllDialogs);
        self->Show(*running, record);
        if (chosen) chosen(record);
    };
    auto goHome = [self = Ref(this), ifStillRunning, dismissed] {
        auto running = ifStillRunning();
        if (!running) return;
        self->modes_.Set(UiModes::HomeFor(running.Get()));
        if (dismissed) dismissed();
    };
    context_.Resolve<UiManager>().Open(TargetFacts<Record>::PickerRequest(*game, show, goHome, leave));
}

template <class Record> void TargetController<Record>::Show(IGameState& game, const Ref<Record>& record) {
    game.GetKindPart().SelectStage(StageKind::None, false);
    if (game.SetTarget(TargetFacts<Record>::TargetOf(record), TargetNotice::Announce))
        TargetFacts<Record>::CountTargeted(game.GetTally(), *record);
}

template class TargetController<ITank>;
template class TargetController<DiveSite>;

}
