/*
 * Simulates Steam clients in memory over one shared workshop, so that one player can publish an
 * item and another can subscribe to it. A request with a callback passes through `Call`, which
 * queues its work; the work and the callback run in the next `RunCallbacks`, and until then the
 * workshop is unchanged. Tests steer the outcome by writing a call's name into one of the string
 * fields. Published content is really copied on disk, into the workshop's root. Each client holds
 * a reference to the workshop, which must outlive it.
 */
#pragma once
#include "steam/client/ISteamClient.h"
#include <deque>
#include <map>
#include <set>

namespace game {

/// What all players' clients share. The content of each item lies in a folder named after its id.
struct MemoryWorkshop {
    struct Item {
        SteamId owner = 0;
        ItemDetails details{};
        std::optional<std::string> changeNote{};
        std::filesystem::path uploadFolder{};
    };

    std::filesystem::path FolderOf(PublishedFileId item) const { return root / std::to_string(item); }

    std::filesystem::path root;
    std::map<PublishedFileId, Item> items{};
    // The first item created gets 101, which leaves the lower ids free for tests that make up
    // their own.
    PublishedFileId lastId = 100;
};

/// A Steam client in memory. Its answers wait until `RunCallbacks`, and any call can be made to fail by its name.
class MemorySteam final : public ISteamClient {
public:
    MemorySteam(MemoryWorkshop& workshop, SteamId user) : workshop_(workshop), user_(user) {}

    // This call is turned down at once, with false or no value, and its callback never runs.
    std::string refusedCall;
    // This call is accepted, but its answer is `failure` and its work is skipped, so nothing
    // changes in the workshop.
    std::string failedCall;
    // This call throws straight away in the caller, not later in `RunCallbacks`.
    std::string throwingCall;
    // This call is accepted, but no answer is queued.
    std::string unansweredCall;
    // The work of this call is done once, and its result is delivered two times.
    std::string twiceAnsweredCall;
    CallAnswer failure{.result = SteamResult::Fail};
    // Reverses the answers that are due in one `RunCallbacks`; later ones still wait for their
    // turn.
    bool answersNewestFirst = false;
    std::map<PublishedFileId, std::uint32_t> subscribed;   ///< with their state bits
    std::map<std::string, bool> achievements;
    /// The calls that have no other trace.
    std::vector<std::string> calls;
    // The results are fixed when the query is created. An entry stays until `ReleaseQuery`, so an
    // empty map shows that no query was left open.
    std::map<QueryHandle, std::vector<ItemDetails>> openQueries;

    bool Init() override { return Accepts("Init"); }
    void Shutdown() override { calls.push_back("Shutdown"); }
    void SetWarningMessageHook(std::function<void(const std::string&)>) override {}
    SteamId GetSteamId() override { return user_; }
    void RunCallbacks() override {
        // The queue is emptied before the answers run. A request made inside a callback therefore
        // waits for the next round and doesn't alter the queue that is being walked.
        auto due = std::exchange(answers_, {});
        if (answersNewestFirst) std::ranges::reverse(due);
        for (auto& answer : due) answer();
    }

    void RequestCurrentStats() override { calls.push_back("RequestCurrentStats"); }
    std::optional<bool> GetAchievement(const std::string& name) override {
        return achievements.contains(name) ? std::optional(achievements[name]) : std::nullopt;
    }
    void SetAchievement(const std::string& name) override { achievements[name] = true; }
    bool StoreStats() override { return Log("StoreStats"); }
    bool ResetAllStats() override { return Log("ResetAllStats"); }
    std::optional<ScreenshotHandle> AddScreenshotToLibrary(const std::filesystem::path&, int, int) override {
        // To make this fail, use the shorter name given here, not the name of the method.
        return NewHandle<ScreenshotHandle>("AddScreenshot");
    }

    std::optional<QueryHandle> CreatePublishedItemsQuery(std::uint32_t account, SteamAppId) override {
        return Query("CreatePublishedItemsQuery", [&](auto& item) { return item.owner == account; });
    }
    std::optional<QueryHandle> CreateDetailsQuery(std::span<const PublishedFileId> ids) override {
        return Query("CreateDetailsQuery", [&](auto& item) { return std::ranges::count(ids, item.details.id) > 0; });
    }
    bool SendQuery(QueryHandle query, Callback done) override {
        // The results are counted when the answer runs, so the query must still be open by then.
        return Call("SendQuery", done, [=, this] { return CallAnswer{.resultCount = std::uint32_t(openQueries.at(query).size())}; });
    }
    std::optional<ItemDetails> GetQueryResult(QueryHandle query, std::uint32_t index) override {
        return Accepts("GetQueryResult") ? std::optional(openQueries.at(query).at(index)) : std::nullopt;
    }
    void ReleaseQuery(QueryHandle query) override { openQueries.erase(query); }

    std::vector<PublishedFileId> GetSubscribedItems(std::size_t maxCount) override {
        std::vector<PublishedFileId> ids;
        for (auto [id, bits] : subscribed) ids.push_back(id);
        ids.resize(std::min(ids.size(), maxCount));
        return ids;
    }
    // Throws for an item that isn't subscribed, so ask only about ids from `subscribed`.
    std::uint32_t GetItemState(PublishedFileId item) override { return subscribed.at(item); }
    void DownloadItem(PublishedFileId item) override { Log("Download " + std::to_string(item)); }
    std::optional<std::string> GetItemInstallFolder(PublishedFileId item) override {
        return Accepts("GetItemInstallFolder") ? std::optional(workshop_.FolderOf(item).string()) : std::nullopt;
    }
    bool UnsubscribeItem(PublishedFileId item, Callback done) override {
        // The item stays subscribed until the answer runs, so a list asked for in between still
        // contains it.
        return Call("UnsubscribeItem", done, [=, this] {
            subscribed.erase(item);
            return CallAnswer();
        });
    }
    void StartPlaytimeTracking(PublishedFileId item) override { Log("Track " + std::to_string(item)); }
    void StopPlaytimeTrackingForAllItems() override { Log("Stop tracking"); }

    bool CreateItem(SteamAppId, Callback done) override {
        return Call("CreateItem", done, [this] {
            // The id is given when the answer runs. Requests that overlap are thus numbered in the
            // order of their answers, and a failed one uses up no id.
            auto id = ++workshop_.lastId;
            workshop_.items[id] = {user_, {.id = id}};
            return CallAnswer{.item = id};
        });
    }
    void DeleteItem(PublishedFileId item) override {
        // Deleting takes effect at once and has no answer. The exception shows up a caller that
        // deletes an item twice or deletes one that was never made.
        if (!workshop_.items.erase(item)) throw InvalidOperationError("There is no such item.");
    }
    std::optional<UpdateHandle> StartItemUpdate(SteamAppId, PublishedFileId item) override {
        // The setters below change this copy, and the workshop sees it only once the submission is
        // answered. A client has a single copy, so one update must be submitted before the next is
        // started.
        update_ = workshop_.items.at(item);
        return NewHandle<UpdateHandle>("StartItemUpdate");
    }
    bool SetItemTitle(UpdateHandle, const std::string& title) override { return Set("SetItemTitle", update_.details.title, title); }
    bool SetItemDescription(UpdateHandle, const std::string& text) override {
        return Set("SetItemDescription", update_.details.description, text);
    }
    // Keeps the first tag alone, and needs at least one.
    bool SetItemTags(UpdateHandle, std::span<const std::string> tags) override { return Set("SetItemTags", update_.details.tags, tags[0]); }
    bool SetItemVisibility(UpdateHandle, std::int32_t code) override { return Set("SetItemVisibility", update_.details.visibility, code); }
    bool SetItemContent(UpdateHandle, const std::filesystem::path& folder) override {
        return Set("SetItemContent", update_.uploadFolder, folder);
    }
    // The picture must exist, but it isn't kept.
    bool SetItemPreview(UpdateHandle, const std::filesystem::path& file) override { return Accepts("SetItemPreview") && exists(file); }
    bool SubmitItemUpdate(UpdateHandle, const std::optional<std::string>& changeNote, Callback done) override {
        update_.changeNote = changeNote;
        // The update is captured by value, so one started before the answer arrives can't change
        // what was submitted.
        return Call("SubmitItemUpdate", done, [this, item = update_] {
            namespace fs = std::filesystem;
            auto id = item.details.id;
            fs::create_directories(workshop_.root);
            // The upload folder must still exist when the answer runs. Copying over an earlier
            // version replaces files of the same name and leaves any others in place. The root is
            // created first, because `copy` doesn't make missing parent folders.
            fs::copy(item.uploadFolder, workshop_.FolderOf(id), fs::copy_options::recursive | fs::copy_options::overwrite_existing);
            workshop_.items.at(id) = item;
            return CallAnswer{.item = id};
        });
    }

private:
    bool Accepts(std::string_view call) const {
        if (call == throwingCall) throw InvalidOperationError("The client broke down.");
        return call != refusedCall;
    }
    bool Log(std::string call) {
        calls.push_back(std::move(call));
        return true;
    }
    template <class T> bool Set(std::string_view call, T& field, const T& value) {
        // The field is written even if the call is refused. This affects the pending copy and not
        // the workshop.
        field = value;
        return Accepts(call);
    }
    template <class Handle> std::optional<Handle> NewHandle(std::string_view call) {
        // Queries, updates and screenshots share one count that starts at 1. A refused call takes
        // no number, so a test can tell in advance which handle comes next.
        return Accepts(call) ? std::optional(Handle(++lastHandle_)) : std::nullopt;
    }
    std::optional<QueryHandle> Query(std::string_view call, auto matches) {
        auto query = NewHandle<QueryHandle>(call);
        if (!query) return {};
        auto& results = openQueries[*query];
        for (auto& [id, item] : workshop_.items)
            if (matches(item)) results.push_back(item.details);
        return query;
    }
    bool Call(std::string_view call, Callback done, std::function<CallAnswer()> work) {
        if (!Accepts(call)) return false;
        // `call` is a view that is kept until the answer runs, so callers must pass a literal.
        // Whether to answer twice or not at all is settled now, but `failedCall` and `failure` are
        // read when the answer runs.
        auto answer = [=, this, isTwice = call == twiceAnsweredCall] {
            auto result = call == failedCall ? failure : work();
            for (int i = 0; i <= int(isTwice); ++i) done(result);
        };
        if (call != unansweredCall) answers_.push_back(answer);
        return true;
    }

    MemoryWorkshop& workshop_;
    SteamId user_;
    std::uint32_t lastHandle_ = 0;
    MemoryWorkshop::Item update_;
    std::deque<std::function<void()>> answers_;
};

}
