/*
 * Runs one Workshop query from sending to release, and turns Steam's answer into a single code and
 * the results that could be read.
 */
#include "steam/workshop/WorkshopQuery.h"

namespace game {

void RunQuery(ISteamClient& client, std::optional<QueryHandle> query, QueryCallback done) {
    if (!query) return done(QueryCode::QueryRefused, {});
    // The client runs its callbacks itself, so it is still there when this one runs.
    auto read = [&client, query = *query, done](const CallAnswer& answer) {
        std::vector<ItemDetails> results;
        for (std::uint32_t i = 0; answer.IsOk() && i < answer.resultCount; ++i) {
            auto details = client.GetQueryResult(query, i);
            if (details && details->result == SteamResult::Ok) results.push_back(std::move(*details));
        }
        // Released only after the loop, which still reads through the handle, and on failed
        // answers too.
        client.ReleaseQuery(query);
        if (!answer.IsOk()) return done(answer.ioFailure ? QueryCode::IoFailure : QueryCode::Failed, {});
        // If Steam announces three results and two can be read, the code is `Partial`.
        done(results.size() == answer.resultCount ? QueryCode::Complete : QueryCode::Partial, results);
    };
    if (client.SendQuery(*query, read)) return;
    // After a refusal `read` won't run, so the query is released here.
    client.ReleaseQuery(*query);
    done(QueryCode::SendRefused, {});
}

}
