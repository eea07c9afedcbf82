#pragma once
#include "base/Result.h"
#include "core/AsyncResult.h"
#include <span>

namespace game {

class IGameState;

/// How a request for a stored item ended. The numbers are fixed.
enum class StoreCode : std::int32_t { Stored, Unchanged, Failed, NotFound };
constexpr bool IsSuccess(StoreCode code) { return code == StoreCode::Stored || code == StoreCode::Unchanged; }

/// A request for a stored item, under way or answered.
struct StoreRequest {
    std::optional<std::string> name;
    bool isWithdrawn = false;
    Ref<AsyncResult<StoreCode>> answer;
};

/// An exception in either of these becomes a failure with the status FailureCode::Support.
namespace StoreTasks {
/// Calls `done`, which may be empty, with the answer to the first request of this name, or with NotFound.
/// Ignores case, and skips withdrawn requests.
void Lookup(ServiceContainer& context, std::span<const StoreRequest> requests, std::string_view name,
            const std::function<void(const Result<StoreCode>&)>& done);
/// Counts a save of the game if the code is Stored, and returns the code.
Result<StoreCode> CountSave(const Ref<IGameState>& game, StoreCode code);
}

}
