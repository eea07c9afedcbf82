#pragma once
#include "steam/WorkshopCodes.h"
#include "steam/client/SteamLink.h"

namespace game {

/// Receives the results that could be read. The code is `Partial` when some could not.
using QueryCallback = std::function<void(QueryCode code, const std::vector<ItemDetails>& results)>;

/// Sends a query that the client has just created or refused, and releases it. Calls `done` exactly once, at once after a refusal.
void RunQuery(ISteamClient& client, std::optional<QueryHandle> query, QueryCallback done);

}
