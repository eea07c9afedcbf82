#pragma once
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/ServiceContainer.h"
#include "persistence/json/JsonValue.h"
#include "persistence/web/HttpExchange.h"
#include "persistence/web/WebResult.h"
#include "persistence/web/WebSettings.h"

namespace game {

// A kind of request is a struct with what it asks for. Its `Call` says what goes out, its `Read` makes its `Result` of the members that come back.

/// What goes out, before it is signed.
struct WebCall {
    std::string path;
    std::optional<std::string> upload{};
    bool usesAltSecret = false;
    std::optional<bool> https{};   ///< in place of what the settings say

    const std::string& Secret(const WebSettings& settings) const { return usesAltSecret ? settings.altSecret : settings.secret; }
    /// The service takes only addresses that are signed with the secret. Empty when there is no service to speak to.
    std::string SignedUrl(const WebSettings& settings) const;
};

/// A path of these parts, whatever they consist of.
std::string WebPath(std::initializer_list<std::string_view> parts);

/// The members of a successful answer. Throws for any other, and for one whose signature is wrong.
JsonMap ReadMembers(const HttpAnswer& answer, const std::string& secret);

/// A request on its way, for the main thread.
class SentRequest final : public virtual Shared {
public:
    /// The transfer goes on, but nobody hears how it ended.
    void Cancel() { isCancelled_ = true; }
    bool IsCancelled() const { return isCancelled_; }

private:
    bool isCancelled_ = false;
};

/// Sends a request, from any thread, and calls back on the main one: always, and never inside this call.
template <class Request>
Ref<SentRequest> Send(ServiceContainer& context, const Request& request, std::function<void(typename Request::Result)> callback) {
    auto& settings = context.Resolve<WebSettings>();
    auto call = request.Call(settings);
    HttpRequest http{call.SignedUrl(settings), std::move(call.upload), settings.timeout};
    auto sent = New<SentRequest>();
    auto& scheduler = context.Resolve<IActionScheduler>();
    // the callback moves along, so that what it holds goes on the main thread
    scheduler.Post(Timing::Pool, [&context, &scheduler, sent, http = std::move(http), secret = call.Secret(settings),
                                  callback = std::move(callback)]() mutable {
        typename Request::Result result;
        try {
            result = Request::Read(ReadMembers(Exchange(http), secret));
        } catch (const WebError& error) {
            result.error = error;
        } catch (const std::exception& error) {
            context.Resolve<IErrorReporter>().Report(typeid(Request), std::current_exception());
            result.error = WebError(error.what());
        }
        scheduler.Post([sent, callback = std::move(callback), result = std::move(result)]() mutable {
            if (!sent->IsCancelled()) callback(std::move(result));
        });
    });
    return sent;
}

}
