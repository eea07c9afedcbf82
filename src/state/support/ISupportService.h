#pragma once
#include "persistence/files/StoreJob.h"
#include <string>

namespace game {

struct GameStateSnapshot;

/// Exchanges games with the game's support, through its web service. Each request completes exactly once, on the main thread:
/// with Cancelled if the player cancels it, and with a failure if there is no web service or no running game.
class ISupportService : public virtual Shared {
public:
    /// The code by which support finds the running game's report. Throws NullReferenceError if there is no game.
    virtual std::string ReportText() const = 0;
    /// Sends a copy of the running game. A large one is sent in part.
    virtual Ref<AsyncResult<SaveResult>> PrepareReport() = 0;
    /// Fetches the game that support has left for the running one. It is not installed.
    virtual Ref<AsyncResult<LoadResult<GameStateSnapshot>>> FetchState() = 0;
};

}
