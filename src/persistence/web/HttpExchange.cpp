/*
 * Performs one blocking HTTP exchange with libcurl and returns either the body as text or an
 * error. While curl_easy_perform runs, libcurl calls back on the same thread: Receive gathers the
 * body and CheckClosing ends the transfer early when the program closes. Both reach their state
 * through pointers to locals of PerformHttpRequest, which must therefore outlive the transfer.
 * Each call makes its own handle, so calls on several threads share no transfer state.
 */
#include "persistence/web/HttpExchange.h"
#include "base/Errors.h"
#include "text/language/Utf8.h"
#include <curl/curl.h>
#include <memory>

namespace game {

/// The limit for a response body, far above anything that the game stores on the web.
static constexpr std::size_t MaxResponseSize = 4 << 20;

static constexpr long ConnectSeconds = 5;

/// libcurl's write callback. Returning less than the given size aborts the transfer.
static std::size_t Receive(const char* data, std::size_t size, std::size_t count, void* text) {
    auto& received = *static_cast<std::string*>(text);
    // The limit holds for the whole body: 10 bytes below it, a chunk of 10 still fits, while one
    // of 11 makes curl_easy_perform fail.
    if (received.size() + size * count > MaxResponseSize) return 0;
    received.append(data, size * count);
    return size * count;
}

namespace {

struct ClosingWatch {
    static constexpr std::chrono::seconds Grace{1};

    ClosingFlag isClosing;
    // Empty until CheckClosing first sees the flag set; the grace period counts from then, not
    // from the start of the transfer.
    std::optional<std::chrono::steady_clock::time_point> since{};
};

}

/// libcurl's progress callback, which it calls at least once a second. Returning 1 aborts the transfer.
static int CheckClosing(void* data, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    auto& watch = *static_cast<ClosingWatch*>(data);
    if (!watch.isClosing || !*watch.isClosing) return 0;
    const auto now = std::chrono::steady_clock::now();
    if (!watch.since) watch.since = now;
    return now - *watch.since >= ClosingWatch::Grace;
}

HttpResponse PerformHttpRequest(const HttpRequest& request) {
    if (request.url.empty()) return {{}, "No web service is configured."};
    // A static local is initialised just once, even when several threads arrive together. A
    // failure is kept too, so later requests also end at the check below.
    static const auto initStatus = curl_global_init(CURL_GLOBAL_DEFAULT);
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> transfer(initStatus == CURLE_OK ? curl_easy_init() : nullptr, curl_easy_cleanup);
    if (!transfer) return {{}, "The web can't be reached from this system."};

    auto curl = transfer.get();
    std::string received;
    ClosingWatch watch{request.isClosing};
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, long(request.timeout.count()));
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, ConnectSeconds);
    // libcurl calls the progress callback only when this option is 0.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, CheckClosing);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &watch);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &received);

    // libcurl doesn't copy the list, so it must live until the transfer ends.
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(nullptr, curl_slist_free_all);
    if (request.upload) {
        headers.reset(curl_slist_append(nullptr, "Content-Type: application/octet-stream"));
        curl_slist_append(headers.get(), "Expect:");   // otherwise large uploads wait a second for a "100 Continue" that few servers send
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
        // The body may contain zero bytes, at which libcurl would end it without an explicit size.
        // The body isn't copied either.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.upload->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.upload->data());
    }

    if (auto code = curl_easy_perform(curl); code != CURLE_OK) return {{}, curl_easy_strerror(code)};
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    // Redirects are not followed, so a 302 ends here as an error.
    if (status < 200 || status > 299) return {{}, "The server answered with status " + std::to_string(status) + "."};
    return {ToValidUtf8(received), {}};
}

}
