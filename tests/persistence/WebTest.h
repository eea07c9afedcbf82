#pragma once
#include "core/QueuedScheduler.h"
#include "core/services/ErrorReporter.h"
#include "persistence/LoopbackServer.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebRequests.h"
#include "support/SceneTest.h"
#include <deque>

namespace game {

/// The members with their signature, as the service sends them.
inline std::string Signed(const std::string& members, const std::string& secret = "secret") {
    auto answer = JsonText::Parse("{" + members + "}").As<JsonMap>();
    answer.Set("signature", WebDigest::Compute(answer, secret));
    return JsonText::Serialize(answer);
}

/// A web service on this computer.
struct WebTest : SceneTest {
    WebTest() {
        services.Register<IActionScheduler>(scheduler);
        services.Register<IErrorReporter>(New<ErrorReporter>());
        services.Register<WebSettings>(settings);
        settings->host = server.Host();
        settings->usesHttps = false;
        settings->pathIdentifier = "game 1";
        settings->secret = "secret";
        settings->altSecret = "other";
    }
    template <class Request> typename Request::Result Ask(const Request& request) {
        std::optional<typename Request::Result> answer;
        Send(services, request, [&](auto result) { answer = result; });
        EXPECT_FALSE(answer);
        scheduler->RunAll();
        return answer.value();
    }
    std::string NextAnswer() {
        auto answer = answers.front();
        if (answers.size() > 1) answers.pop_front();
        return answer;
    }

    std::deque<std::string> answers;   ///< the last one stays
    LoopbackServer server{[this](auto&) { return NextAnswer(); }};
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<WebSettings> settings = New<WebSettings>();
};

}
