#pragma once
#include "base/Bytes.h"
#include "persistence/web/WebRequest.h"

namespace game {

/// Tells the service which game is being played, and on what.
struct PathWebRequest {
    struct Result : WebResult {
        std::string first, second;
    };
    std::string path;

    WebCall Call(const WebSettings& settings) const { return {WebPath({"paths", settings.pathIdentifier, path})}; }
    static Result Read(const JsonMap& members);
};

/// Fetches what is stored for the owner under the key.
struct RemoteLoadRequest {
    struct Result : WebResult {
        Bytes data;                            ///< none when nothing is stored
        std::int64_t seconds = NoTime;         ///< when it was stored first, since the start of 1970
        std::int64_t updateSeconds = NoTime;   ///< when it was stored again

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

/// Hands in a small form.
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

/// Fetches the notice that the service has for all players.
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
