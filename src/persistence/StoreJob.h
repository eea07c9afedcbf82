#pragma once
#include "base/Result.h"
#include "core/AsyncResult.h"
#include "persistence/LoadStatus.h"
#include "persistence/SaveStatus.h"
#include <memory>

namespace game {

/// How a save ended, and the error behind it when there was one.
struct [[nodiscard]] SaveResult {
    SaveStatus code{};
    Outcome outcome{};
};
/// How a load ended, and the item when there is one.
template <class T> using LoadResult = CodedResult<LoadStatus, T>;

template <class Answer> using Reply = std::function<void(Answer)>;

/// Runs a store's work on a pool thread, and once more on the main thread when that was all that it lacked.
template <class Answer, class Work> Ref<AsyncResult<Answer>> StartStoreJob(ServiceContainer& context, Work work) {
    auto result = New<AsyncResult<Answer>>(context);
    auto& scheduler = context.Resolve<IActionScheduler>();
    auto complete = [result](Answer answer) { result->Complete(std::move(answer)); };
    auto shared = std::make_shared<const Work>(std::move(work));   // it holds the item, which may be large
    scheduler.Post(Timing::Pool, [shared, complete, &scheduler] {
        (*shared)(Reply<Answer>([shared, complete, &scheduler](Answer answer) {
            if (!answer.outcome.IsMainThreadRefusal()) return complete(std::move(answer));
            scheduler.Post(Timing::MainThread, [shared, complete] { (*shared)(Reply<Answer>(complete)); });
        }));
    });
    return result;
}

}
