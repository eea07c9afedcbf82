#pragma once
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/ServiceContainer.h"
#include "persistence/json/JsonValue.h"
#include "persistence/web/HttpExchange.h"
#include "persistence/web/WebResult.h"
#include "persistence/web/WebSettings.h"

namespace game {

// Each request type is a struct of parameters: `Call` builds the outgoing call, `Read` builds its `Result` from the response's members.

/// An outgoing request before it is signed.
struct WebCall {
    std::string path;
    std::optional<std::string> upload{};
    bool usesAltSecret = false;
    std::optional<bool> https{};   ///< overrides WebSettings::usesHttps

    const std::string& Secret(const WebSettings& settings) const { return usesAltSecret ? settings.altSecret : settings.secret; }
    /// Returns the URL with the signature that the service requires, or an empty string when no service is configured.
    std::string SignedUrl(const WebSettings& settings) const;
};

/// Joins the segments into a URL path, escaping each.
std::string WebPath(std::initializer_list<std::string_view> segments);

/// Returns the members of a successful response. Throws for an error response or an invalid signature.
JsonMap ReadMembers(const HttpResponse& response, const std::string& secret);

/// A handle to a request in progress. Main thread only.
class SentRequest final : public virtual Shared {
public:
    /// Suppresses the callback; the transfer itself continues.
    void Cancel() { isCancelled_ = true; }
    bool IsCancelled() const { return isCancelled_; }

private:
    bool isCancelled_ = false;
};

/// Sends a request from any thread. Unless it is cancelled, the callback runs later on the main thread, also after a failure.
template <class Request>
Ref<SentRequest> Send(ServiceContainer& context, const Request& request, std::function<void(typename Request::Result)> callback) {
    auto& settings = context.Resolve<WebSettings>();
    auto call = request.Call(settings);
    HttpRequest http{call.SignedUrl(settings), std::move(call.upload), settings.timeout, settings.isClosing};
    auto sent = New<SentRequest>();
    auto& scheduler = context.Resolve<IActionScheduler>();
    // the callback is moved, not copied, so that its captures are destroyed on the main thread
    scheduler.Post(Timing::Pool, [&context, &scheduler, sent, http = std::move(http), secret = call.Secret(settings),
                                  callback = std::move(callback)]() mutable {
        typename Request::Result result;
        try {
            result = Request::Read(ReadMembers(PerformHttpRequest(http), secret));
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
