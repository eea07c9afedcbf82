/*
 * Provides the fixture for tests that talk to a web service on the same machine. A test fills the
 * queue of responses, usually with texts from Signed, and then passes a request to SendAndWait.
 * The server takes its answers from the queue, while the callback waits in the queued scheduler
 * until the fixture runs it. The settings point at this server and hold the two secrets that
 * responses can be signed with.
 */
#pragma once
#include "core/services/ErrorReporter.h"
#include "persistence/LoopbackServer.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebRequests.h"
#include "support/QueuedScheduler.h"
#include "support/SceneTest.h"
#include <deque>

namespace game {

/// Returns a JSON object of these members and their signature, as the service would send it.
inline std::string Signed(const std::string& members, const std::string& secret = "secret") {
    // The digest is computed from the parsed values, so spaces in the members' text don't matter.
    auto response = JsonText::Parse("{" + members + "}").As<JsonMap>();
    response.Set("signature", WebDigest::Compute(response, secret));
    return JsonText::Serialize(response);
}

/// A fixture with a local web service that returns canned responses.
struct WebTest : SceneTest {
    WebTest() {
        services.Register<IActionScheduler>(scheduler);
        services.Register<IErrorReporter>(New<ErrorReporter>());
        services.Register<WebSettings>(settings);
        settings->host = server.Host();
        settings->usesHttps = false;
        // The space makes the tests notice a path that isn't escaped.
        settings->pathIdentifier = "game 1";
        settings->secret = "secret";
        settings->altSecret = "other";
    }
    template <class Request> typename Request::Result SendAndWait(const Request& request) {
        std::optional<typename Request::Result> received;
        Send(services, request, [&](auto result) { received = result; });
        // Send must not call back at once: the result has to wait for the scheduler. If it doesn't
        // arrive there either, value() throws.
        EXPECT_FALSE(received);
        scheduler->RunAll();
        return received.value();
    }
    std::string NextResponse() {
        // The queue must not be empty when a request comes in, so a test sets its responses before
        // sending.
        auto response = responses.front();
        if (responses.size() > 1) responses.pop_front();
        return response;
    }

    // Declared before the server, whose handler reads it, so that it is created earlier and
    // destroyed later.
    std::deque<std::string> responses;   ///< returned in order; the last one repeats
    LoopbackServer server{[this](auto&) { return NextResponse(); }};
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<WebSettings> settings = New<WebSettings>();
};

}
