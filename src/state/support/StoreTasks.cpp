/*
 * Finds the answer to a named request and passes it on, and counts saves. Both functions do their
 * work inside AttemptValue, which makes a failure a result.
 */
#include "state/support/StoreTasks.h"
#include "api/kinds/FailureCode.h"
#include "persistence/files/FileName.h"
#include "state/IdentifiedRecord.h"

namespace game {

void StoreTasks::Lookup(ServiceContainer& context, std::span<const StoreRequest> requests, std::string_view name,
                        const std::function<void(const Result<StoreCode>&)>& done) {
    if (!done) return;
    const auto found = AttemptValue(ToStatus(FailureCode::Support), [&] {
        const auto key = FileName::Key(name);
        for (auto& request : requests)
            if (request.name && !request.isWithdrawn && FileName::Key(*request.name) == key) return Ref(&*request.answer);
        // A miss becomes a ready-made answer, so it takes the same way to done as a hit.
        return New<AsyncResult<StoreCode>>(context, StoreCode::NotFound);
    });
    if (found) found.Value()->OnCompleted(done);
    else done(found.GetOutcome());
}

Result<StoreCode> StoreTasks::CountSave(const Ref<IGameState>& game, StoreCode code) {
    return AttemptValue(ToStatus(FailureCode::Support), [&] {
        auto& record = game->GetIdentifiedRecord();
        // Unchanged passes IsSuccess too, but doesn't raise the count.
        if (code == StoreCode::Stored) record.CountSave();
        return code;
    });
}

}
