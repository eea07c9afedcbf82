#pragma once
#include "base/Bytes.h"
#include "persistence/web/WebRequest.h"

namespace game {

/// Reports to the service which saved game is being played, and on which platform.
struct PathWebRequest {
    struct Result : WebResult {
        std::string first, second;
    };
    std::string path;

    WebCall Call(const WebSettings& settings) const { return {WebPath({"paths", settings.pathIdentifier, path})}; }
    static Result Read(const JsonMap& members);
};

/// Fetches the item stored for the owner under the key.
struct RemoteLoadRequest {
    struct Result : WebResult {
        Bytes data;                            ///< empty when nothing is stored
        std::int64_t seconds = NoTime;         ///< creation time, in seconds since 1970
        std::int64_t updateSeconds = NoTime;   ///< time of the last update, or NoTime

        std::optional<Timestamp> GetTime() const { return ToTime(updateSeconds == NoTime ? seconds : updateSeconds); }
    };
    std::string owner, key;

    WebCall Call(const WebSettings& settings) const { return {WebPath({"items", settings.pathIdentifier, key, owner})}; }
    static Result Read(const JsonMap& members);
};

/// Stores bytes for the owner under the key.
struct RemoteSaveRequest {
    struct Result : WebResult {
        bool succeeded = false;
    };
    std::string owner, key;
    Bytes body;

    WebCall Call(const WebSettings& settings) const {
        return {WebPath({"items", settings.pathIdentifier, key, owner}), std::string(body.begin(), body.end())};
    }
    static Result Read(const JsonMap&) { return {{}, true}; }
};

/// Submits a small form.
struct FormPostRequest {
    struct Result : WebResult {
        JsonValue state, reference, note;

        bool IsAccepted() const { return !HasError() && StateIs("accepted"); }
        bool IsRejected() const { return HasError() || StateIs("rejected") || StateIs("unknown"); }

    private:
        bool StateIs(std::string_view text) const { return state.Find<std::string>() && *state.Find<std::string>() == text; }
    };
    std::string subject, sender, text;
    bool isTest = false;
    std::optional<bool> https{};

    WebCall Call(const WebSettings& settings) const;
    static Result Read(const JsonMap& members);
};

/// Fetches the service's notice to all players.
struct FixedPathRequest {
    struct Result : WebResult {
        std::int64_t seconds = NoTime;
        std::string text;
        bool flag = false;

        bool HasText() const { return !text.empty(); }
        std::optional<Timestamp> GetTime() const { return ToTime(seconds); }
    };

    WebCall Call(const WebSettings&) const { return {WebPath({"notice"}), {}, true}; }
    static Result Read(const JsonMap& members);
};

}
