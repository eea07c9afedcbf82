/*
 * Joins the parts of the Steam service: it runs the delayed startup, chains two list fetches into
 * one result, and saves and restores the player's settings. A refresh keeps its pending result in
 * `refresh_`, which the last callback completes. `ExportState` and `ReadState` have to agree on
 * the byte layout: version, switch, links.
 */
#include "steam/SteamService.h"
#include "api/IUiService.h"
#include "core/IErrorReporter.h"
#include "records/catalogue/SkipWatch.h"
#include "tank/ITank.h"

namespace game {
namespace {

constexpr float StartupDelaySeconds = 0.1f;
constexpr std::uint8_t StateVersion = 1;
constexpr std::string_view WorkshopPagePrefix = "steam://url/SteamWorkshopPage/";

// One function serves both the writer and the reader, so the order of the two lists and their
// limits can't drift apart.
void LinkFields(auto& stream, auto& links) {
    stream.Fields(Limited{links.tanks, MyItems::MaxSavedLinks}, Limited{links.items, MyItems::MaxSavedLinks});
}

/// An exception is reported and fails the refresh. Left open, it would keep all later ones waiting.
void RunRefreshStep(ServiceContainer& context, AsyncResult<QueryCode>& refresh, const std::function<void()>& step) {
    try {
        step();
    } catch (...) {
        context.Resolve<IErrorReporter>().Report(typeid(SteamService), std::current_exception());
        refresh.Complete(QueryCode::Failed);
    }
}

}

SteamService::SteamService(ServiceContainer& context, const Ref<SteamManager>& manager, SteamAppId appId) : link_{context, manager, appId} {
    context.Resolve<IAppServices>().HasFocus().Subscribe(Bind<&SteamStats::StoreStatsThrottled>(stats_.Get()));
    context.Resolve<IActionScheduler>().ScheduleAfter(Handler<>(Bind<&SteamService::CompleteStartup>(this)), StartupDelaySeconds);
}

void SteamService::CompleteStartup() {
    auto client = link_.Client();
    if (!client) return;
    Refresh({});
    stats_->Start(*client);
}

Ref<AsyncResult<QueryCode>> SteamService::Refresh(const DialogOptions& dialogs) {
    if (!IsAvailable()) {
        SayUnavailable(dialogs);
        return link_.Answered(QueryCode::SteamUnavailable);
    }
    // `refresh_` also keeps a finished result, so only one that is still running is shared. After
    // that a call starts a new fetch.
    if (refresh_ && !refresh_->IsComplete()) return refresh_;
    auto result = refresh_ = link_.Pending<QueryCode>();
    // Holds its own references to the subscriptions and the result instead of `this`. The code of
    // the published items is ignored, so the subscribed ones are fetched even when the first part
    // reports a failure.
    auto refreshSubscriptions = [&context = link_.context, subscriptions = subscriptions_, result](QueryCode) {
        // This runs as a callback, possibly after the guard around the first step has ended, so it
        // needs a guard of its own.
        RunRefreshStep(context, *result, [&] { subscriptions->Refresh([result](QueryCode code) { result->Complete(code); }); });
    };
    RunRefreshStep(link_.context, *result, [&] { myItems_->Refresh(refreshSubscriptions); });
    return result;
}

void SteamService::OpenWorkshopPage(const DialogOptions& dialogs) const {
    if (!IsAvailable()) return SayUnavailable(dialogs);
    link_.context.Resolve<IAppServices>().OpenAddress(std::string(WorkshopPagePrefix) + std::to_string(link_.appId));
}

void SteamService::SayUnavailable(const DialogOptions& dialogs) const {
    link_.context.Resolve<IUiService>().ShowOutcome(dialogs, WorkshopTexts::SteamUnavailable(link_.context));
}

bool SteamService::IsMyItem(const ITank& tank) const { return myItems_->Find(tank.GetIdentity()) != nullptr; }
void SteamService::ForgetMyItem(const ITank& tank) { myItems_->Forget(tank.GetIdentity()); }

Bytes SteamService::ExportState() const {
    DataWriter writer(link_.context);
    writer.Fields(StateVersion, screenshots_->IsEnabled().Value());
    auto links = myItems_->CollectLinks();
    LinkFields(writer, links);
    return writer.Finish();
}

void SteamService::RestoreState(const Bytes& saved) {
    // The links of the game before must never pass for this one's.
    SetState(false, {});
    if (!saved.empty()) RestoreOrSkip(link_.context, typeid(*this), [&] { ReadState(saved); });
}

void SteamService::ReadState(const Bytes& saved) {
    DataReader reader(link_.context, saved);
    auto version = reader.ReadByte();
    // A state of version 2, for instance, is skipped here, and the reset made by `RestoreState`
    // stays in force.
    if (version > StateVersion) return SkipWatch::NoteSkip();
    auto addsScreenshots = reader.ReadByte() != 0;
    MyItems::Links links;
    if (version >= 1) LinkFields(reader, links);
    // Applied only after all reads have succeeded, so an exception halfway leaves the reset state
    // and not a mixture.
    SetState(addsScreenshots, links);
}

void SteamService::SetState(bool addsScreenshots, const MyItems::Links& links) {
    screenshots_->IsEnabled().Set(addsScreenshots);
    myItems_->ReplaceLinks(links);
}

}
