#pragma once
#include "api/DialogOptions.h"
#include "steam/workshop/ItemFolder.h"
#include "steam/workshop/MyItems.h"
#include <deque>

namespace game {

/// What the player writes about an item. An update leaves what is empty or absent as it was.
struct WorkshopUploadData {
    /// In UTF-16 units. Longer texts are cut.
    static constexpr int MaxTitleLength = 128, MaxDescriptionLength = 256, MaxChangeNoteLength = 8000;

    std::string title{};
    std::string description{};
    std::string changeNote{};
    std::optional<WorkshopVisibility> visibility{};
};

struct Submission {
    Ref<ITank> tank;
    WorkshopUploadData data{};
    bool allowsCopies = false;
    /// The item to update. Without one, a new item is created.
    std::optional<PublishedFileId> item{};
    DialogOptions dialogs{};
};

/// Publishes tanks. They share one staging folder, so each upload waits for those before it.
class Uploads final : public virtual Shared {
public:
    Uploads(SteamLink link, Ref<MyItems> myItems);

    /// Also shows the outcome to the player. An item that was created for an upload that then fails is deleted.
    Ref<AsyncResult<WorkshopSubmitInfo>> SubmitAsync(Submission submission);
    /// Gives up an upload, so that the next one can start even if Steam never answers. A new item is deleted; an update that Steam has
    /// already taken may still take effect. Tells the player nothing, and does nothing once the upload is complete.
    void Cancel(const AsyncResult<WorkshopSubmitInfo>& upload);
    void OpenItemPage(PublishedFileId item) const;

private:
    struct Waiting {
        Submission submission;
        Ref<AsyncResult<WorkshopSubmitInfo>> result;
    };

    // These work on the first upload of the queue, and each ends in the next step or in `Finish`.
    void Start();
    void OnItemCreated(const CallAnswer& answer);
    void Update(PublishedFileId item);
    /// Returns a callback for the first upload. A second answer is ignored, and one that comes after the upload was given up goes to `late`.
    ISteamClient::Callback AnswerOnce(void (Uploads::*handle)(const CallAnswer&), void (Uploads::*late)(const CallAnswer&) = nullptr);
    void OnSubmitted(const CallAnswer& answer);
    void DeleteLateItem(const CallAnswer& answer);
    /// Returns `Ok` when the update is on its way.
    WorkshopSubmitCode SubmitItem(ISteamClient& client, PublishedFileId item);
    void Finish(const WorkshopSubmitInfo& info);
    void StartNext();
    /// Clears the staging folder. Links the tank to its item after a success, and deletes a new item after a failure.
    void LinkOrDelete(const WorkshopSubmitInfo& info);
    void ReportUploadOutcome(const DialogOptions& dialogs, const WorkshopSubmitInfo& info);

    SteamLink link_;
    Ref<MyItems> myItems_;
    ItemFolder staging_;
    std::deque<Waiting> queue_;
    std::optional<PublishedFileId> createdItem_;
};

}
