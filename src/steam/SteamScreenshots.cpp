/*
 * Adds screenshots to the Steam library and answers each request when Steam reports its result.
 * AddScreenshotAsync files a pending result under Steam's handle, and OnScreenshotReady uses that
 * handle to find and complete it. Requests that fail at once are answered directly and never enter
 * pending_.
 */
#include "steam/SteamScreenshots.h"

namespace game {
namespace {

constexpr float RetrySeconds = 0.5f;

WorkshopActionCode CodeOf(SteamResult result) {
    switch (result) {
        case SteamResult::Ok: return WorkshopActionCode::Added;
        case SteamResult::Fail: return WorkshopActionCode::Failed;
        case SteamResult::IoFailure: return WorkshopActionCode::IoFailure;
        default: return WorkshopActionCode::OtherFailure;
    }
}

}

SteamScreenshots::SteamScreenshots(SteamLink link) : link_(std::move(link)) {
    if (auto client = link_.Client()) client->screenshotReady.Add(Bind<&SteamScreenshots::OnScreenshotReady>(this));
}

Ref<AsyncResult<WorkshopActionCode>> SteamScreenshots::AddScreenshotAsync(const std::filesystem::path& file, int width, int height) {
    if (!isEnabled_.Value()) return link_.Answered(WorkshopActionCode::SwitchedOff);
    auto client = link_.Client();
    if (!client) return link_.Answered(WorkshopActionCode::SteamUnavailable);
    auto handle = client->AddScreenshotToLibrary(file, width, height);
    if (!handle) return link_.Answered(WorkshopActionCode::Refused);
    return pending_[*handle] = link_.Pending<WorkshopActionCode>();
}

void SteamScreenshots::OnScreenshotReady(ScreenshotHandle handle, SteamResult result) {
    // Without a waiting request, one retry follows half a second later. Its outcome is ignored, so
    // a notice whose handle is still unknown then is dropped.
    if (Answer(handle, result)) return;
    // The notice can overtake the handle.
    auto retry = [self = Ref<SteamScreenshots>(this), handle, result] { self->Answer(handle, result); };
    // The retry holds a Ref to this object, which keeps it alive until the scheduler has run the
    // action.
    link_.context.Resolve<IActionScheduler>().ScheduleAfter(retry, RetrySeconds);
}

bool SteamScreenshots::Answer(ScreenshotHandle handle, SteamResult result) {
    // Extracting removes the entry before the result is completed, so a second notice for the same
    // handle finds nothing to complete.
    auto waiting = pending_.extract(handle);
    if (waiting) waiting.mapped()->Complete(CodeOf(result));
    return !waiting.empty();
}

}
