#pragma once
#include "api/ISteamService.h"
#include "base/Event.h"
#include <filesystem>
#include <functional>
#include <vector>

namespace game {

using SteamId = std::uint64_t;
using SteamAppId = std::uint32_t;
enum class QueryHandle : std::uint64_t {};
enum class UpdateHandle : std::uint64_t {};
enum class ScreenshotHandle : std::uint32_t {};

/// The results of Steam that the game distinguishes. The numbers are Steam's.
enum class SteamResult : std::int32_t {
    Ok = 1,
    Fail = 2,
    InvalidParameter = 8,
    FileNotFound = 9,
    DuplicateName = 14,
    AccessDenied = 15,
    Timeout = 16,
    Banned = 17,
    ServiceUnavailable = 20,
    NotLoggedOn = 21,
    InsufficientPrivilege = 24,
    LimitExceeded = 25,
    DuplicateRequest = 29,
    LockingFailed = 33,
    IoFailure = 37,
    ServiceReadOnly = 44
};

/// The numbers are Steam's.
enum class WorkshopVisibility : std::uint8_t { Public, FriendsOnly, Private, Unlisted };
constexpr WorkshopVisibility FromSteamVisibility(std::int32_t code) {
    return code >= 0 && code <= 2 ? WorkshopVisibility(code) : WorkshopVisibility::Unlisted;
}
constexpr std::int32_t ToSteamVisibility(WorkshopVisibility visibility) { return std::min(std::int32_t(visibility), 3); }

/// The bits of `ISteamClient::GetItemState`.
struct ItemStateBits {
    static constexpr std::uint32_t Installed = 4, NeedsUpdate = 8, Downloading = 16, DownloadPending = 32;
};

/// The answer to a call. Each kind of call fills the fields that concern it.
struct CallAnswer {
    /// The result was lost in transmission; the other fields mean nothing.
    bool ioFailure = false;
    SteamResult result = SteamResult::Ok;
    std::uint32_t resultCount = 0;   ///< of a query
    PublishedFileId item = 0;        ///< that was created or updated
    bool needsLegalAgreement = false;

    bool IsOk() const { return !ioFailure && result == SteamResult::Ok; }
};

/// One result of a query.
struct ItemDetails {
    SteamResult result = SteamResult::Ok;
    PublishedFileId id = 0;
    std::string title{};
    std::string description{};
    std::string tags{};
    std::int32_t visibility = 0;
};

/// The calls that the game makes to the Steam client, on the main thread. An empty optional or `false` means that it refused.
/// A call that takes a callback and returns true runs it once, in a later `RunCallbacks`; the events are raised there too.
class ISteamClient : public virtual Shared {
public:
    using Callback = std::function<void(const CallAnswer&)>;

    /// Must succeed before any other call.
    virtual bool Init() = 0;
    virtual void Shutdown() = 0;
    virtual void RunCallbacks() = 0;
    virtual void SetWarningMessageHook(std::function<void(const std::string& warning)> hook) = 0;
    virtual SteamId GetSteamId() = 0;

    // Statistics and achievements
    Event<std::uint64_t, SteamResult> statsReceived;   ///< with the id of the game that they belong to
    virtual void RequestCurrentStats() = 0;
    /// Returns whether it is achieved, or nothing for an unknown name.
    virtual std::optional<bool> GetAchievement(const std::string& name) = 0;
    virtual void SetAchievement(const std::string& name) = 0;
    virtual bool StoreStats() = 0;
    /// Resets the achievements too.
    virtual bool ResetAllStats() = 0;

    // Screenshots
    Event<ScreenshotHandle, SteamResult> screenshotReady;
    virtual std::optional<ScreenshotHandle> AddScreenshotToLibrary(const std::filesystem::path& file, int width, int height) = 0;

    // Queries
    /// Asks for the first page of the usable items that the account has published for the game, the last updated first.
    virtual std::optional<QueryHandle> CreatePublishedItemsQuery(std::uint32_t accountId, SteamAppId app) = 0;
    virtual std::optional<QueryHandle> CreateDetailsQuery(std::span<const PublishedFileId> items) = 0;
    virtual bool SendQuery(QueryHandle query, Callback done) = 0;
    virtual std::optional<ItemDetails> GetQueryResult(QueryHandle query, std::uint32_t index) = 0;
    virtual void ReleaseQuery(QueryHandle query) = 0;

    // Subscribed items
    virtual std::vector<PublishedFileId> GetSubscribedItems(std::size_t maxCount) = 0;
    virtual std::uint32_t GetItemState(PublishedFileId item) = 0;
    /// At normal priority.
    virtual void DownloadItem(PublishedFileId item) = 0;
    virtual std::optional<std::string> GetItemInstallFolder(PublishedFileId item) = 0;
    virtual bool UnsubscribeItem(PublishedFileId item, Callback done) = 0;
    virtual void StartPlaytimeTracking(PublishedFileId item) = 0;
    virtual void StopPlaytimeTrackingForAllItems() = 0;

    // Publishing
    /// Creates an empty community item.
    virtual bool CreateItem(SteamAppId app, Callback done) = 0;
    virtual void DeleteItem(PublishedFileId item) = 0;
    virtual std::optional<UpdateHandle> StartItemUpdate(SteamAppId app, PublishedFileId item) = 0;
    virtual bool SetItemTitle(UpdateHandle update, const std::string& title) = 0;
    virtual bool SetItemDescription(UpdateHandle update, const std::string& description) = 0;
    virtual bool SetItemTags(UpdateHandle update, std::span<const std::string> tags) = 0;
    virtual bool SetItemVisibility(UpdateHandle update, std::int32_t visibility) = 0;
    virtual bool SetItemContent(UpdateHandle update, const std::filesystem::path& folder) = 0;
    virtual bool SetItemPreview(UpdateHandle update, const std::filesystem::path& file) = 0;
    virtual bool SubmitItemUpdate(UpdateHandle update, const std::optional<std::string>& changeNote, Callback done) = 0;
};

}
