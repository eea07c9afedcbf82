#pragma once
#include "base/Result.h"
#include "core/AsyncResult.h"
#include "persistence/files/LoadStatus.h"
#include "persistence/files/SaveStatus.h"
#include <memory>

namespace game {

/// The status of a save, and its error if it failed.
struct [[nodiscard]] SaveResult {
    SaveStatus code{};
    Outcome outcome{};
};
/// The status of a load, and the item if it succeeded.
template <class T> using LoadResult = CodedResult<LoadStatus, T>;

/// Returns whether a load failed because a newer version of the game has written the file.
inline bool IsFromNewerVersion(const Outcome& failure) {
    try {
        failure.ThrowIfFailed();
    } catch (const UnsupportedVersionException&) {
        return true;
    } catch (...) {
        return false;
    }
    return false;
}

template <class JobResult> using Reply = std::function<void(JobResult)>;

/// Runs `work` on a pool thread, and again on the main thread if it failed because it requires that thread.
template <class JobResult, class Work> Ref<AsyncResult<JobResult>> StartStoreJob(ServiceContainer& context, Work work) {
    auto result = New<AsyncResult<JobResult>>(context);
    auto& scheduler = context.Resolve<IActionScheduler>();
    auto complete = [result](JobResult jobResult) { result->Complete(std::move(jobResult)); };
    auto shared = std::make_shared<const Work>(std::move(work));   // shared, not copied: it holds the item, which may be large
    scheduler.Post(Timing::Pool, [shared, complete, &scheduler] {
        (*shared)(Reply<JobResult>([shared, complete, &scheduler](JobResult jobResult) {
            if (!jobResult.outcome.IsMainThreadRefusal()) return complete(std::move(jobResult));
            scheduler.Post(Timing::MainThread, [shared, complete] { (*shared)(Reply<JobResult>(complete)); });
        }));
    });
    return result;
}

}
