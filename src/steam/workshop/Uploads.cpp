/*
 * Takes tanks through a chain of Steam calls, one upload at a time, with the front of the queue as
 * the current one. `Start` creates an item unless the submission names one, `Update` fills the
 * staging folder and submits it, and `Finish` links or deletes the item, completes the result and
 * starts the next upload. Steam's answers drive the steps in between, and `AnswerOnce` ties each
 * answer to its own upload. `createdItem_` remembers a new item until the upload ends, so that a
 * failure can delete it.
 */
#include "steam/workshop/Uploads.h"
#include "api/IUiService.h"
#include "base/StringUtil.h"
#include "core/IErrorReporter.h"
#include "tank/ITank.h"
#include "text/messages/GameMessages.h"

namespace game {
namespace {

using Code = WorkshopSubmitCode;

// The item's id follows in decimal. The `steam` scheme opens the page in the Steam client.
constexpr std::string_view ItemPagePrefix = "steam://url/CommunityFilePage/";

// Called only for failed answers, so `Ok` has no case of its own.
Code CreateFailureOf(const CallAnswer& answer) {
    if (answer.ioFailure) return Code::CreateIoFailure;
    switch (answer.result) {
        case SteamResult::InvalidParameter: return Code::InvalidParameter;
        case SteamResult::FileNotFound: return Code::FileNotFound;
        case SteamResult::DuplicateName: return Code::DuplicateName;
        case SteamResult::AccessDenied: return Code::AccessDenied;
        case SteamResult::Timeout: return Code::Timeout;
        case SteamResult::Banned: return Code::Banned;
        case SteamResult::ServiceUnavailable: return Code::ServiceUnavailable;
        case SteamResult::NotLoggedOn: return Code::NotLoggedOn;
        case SteamResult::InsufficientPrivilege: return Code::InsufficientPrivilege;
        case SteamResult::LimitExceeded: return Code::LimitExceeded;
        case SteamResult::DuplicateRequest: return Code::DuplicateRequest;
        case SteamResult::ServiceReadOnly: return Code::ServiceReadOnly;
        default: return Code::Failed;
    }
}

// These codes differ from those for creation, so the outcome shows which step failed:
// `AccessDenied` from Steam becomes `UpdateAccessDenied` here.
Code UpdateCodeOf(const CallAnswer& answer) {
    if (answer.ioFailure) return Code::UpdateIoFailure;
    switch (answer.result) {
        case SteamResult::Ok: return Code::Ok;
        case SteamResult::Fail: return Code::UpdateFailed;
        case SteamResult::InvalidParameter: return Code::UpdateInvalidParameter;
        case SteamResult::AccessDenied: return Code::UpdateAccessDenied;
        case SteamResult::FileNotFound: return Code::UpdateFileNotFound;
        case SteamResult::LockingFailed: return Code::UpdateLockingFailed;
        case SteamResult::LimitExceeded: return Code::UpdateLimitExceeded;
        default: return Code::UpdateOtherFailure;
    }
}

/// Returns false when Steam refuses the title.
bool Describe(ISteamClient& client, UpdateHandle update, const WorkshopUploadData& data) {
    // An empty title isn't sent and counts as taken, so an update keeps the old one. A title of
    // 130 units is cut to 128.
    auto isTitleTaken = data.title.empty() || client.SetItemTitle(update, StringUtil::Truncate(data.title, data.MaxTitleLength));
    if (!data.description.empty()) client.SetItemDescription(update, StringUtil::Truncate(data.description, data.MaxDescriptionLength));
    // `WorkshopItemInfo::From` recognises a tank by this tag.
    client.SetItemTags(update, std::array{std::string(TankTag)});
    if (data.visibility) client.SetItemVisibility(update, ToSteamVisibility(*data.visibility));
    return isTitleTaken;
}

}

Uploads::Uploads(SteamLink link, Ref<MyItems> myItems)
    : link_(std::move(link)), myItems_(std::move(myItems)), staging_(link_.context, StoragePath(StorageRoot::PersistentData, {"Upload"})) {}

Ref<AsyncResult<WorkshopSubmitInfo>> Uploads::SubmitAsync(Submission submission) {
    if (!submission.tank) throw NullReferenceError("There is no tank to upload.");
    auto result = link_.Pending<WorkshopSubmitInfo>();
    queue_.push_back({std::move(submission), result});
    // A size of one means that nothing else is running. `Start` may fail at once and remove the
    // entry, which is why `result` is held separately.
    if (queue_.size() == 1) Start();
    return result;
}

void Uploads::Start() {
    auto client = link_.Client();
    if (!client) return Finish({Code::SteamUnavailable});
    staging_.Clear();
    // `createdItem_` stays empty on this path, so a failed update doesn't delete an item that
    // existed before. The limit below applies only to new items.
    if (auto item = queue_.front().submission.item) return Update(*item);
    if (myItems_->Count() >= MyItems::MaxItems) return Finish({Code::TooManyItems});
    auto onCreated = AnswerOnce(&Uploads::OnItemCreated, &Uploads::DeleteLateItem);
    // This value remains if `CreateItem` throws, so the queue moves on then too.
    auto code = Code::Failed;
    ReportErrors(link_.context, typeid(*this), [&] { code = client->CreateItem(link_.appId, onCreated) ? Code::Ok : Code::CreateRefused; });
    if (code != Code::Ok) Finish({code});
}

void Uploads::OnItemCreated(const CallAnswer& answer) {
    if (!answer.IsOk()) return Finish({CreateFailureOf(answer), answer.item, answer.needsLegalAgreement});
    // Set before `Update`, because any failure from here on must delete the new item.
    createdItem_ = answer.item;
    Update(answer.item);
}

void Uploads::Update(PublishedFileId item) {
    auto code = Code::Failed;
    ReportErrors(link_.context, typeid(*this), [&] { code = SubmitItem(*link_.Client(), item); });
    if (code != Code::Ok) Finish({code, createdItem_.value_or(0)});
}

WorkshopSubmitCode Uploads::SubmitItem(ISteamClient& client, PublishedFileId item) {
    auto& submission = queue_.front().submission;
    // The folder is prepared before an update is opened, so a failure here leaves no update handle
    // behind.
    auto prepared =
        staging_.PrepareContent({WorkshopItemOrigin::TankFlag, client.GetSteamId(), item}, *submission.tank, submission.allowsCopies);
    if (prepared != Code::Ok) return prepared;
    auto update = client.StartItemUpdate(link_.appId, item);
    if (!update) return Code::UpdateRefused;

    auto& data = submission.data;
    auto isAccepted = Describe(client, *update, data);
    // `&=` makes each call even after a refusal, and a single refusal is enough to give up the
    // update.
    isAccepted &= client.SetItemContent(*update, staging_.Directory());
    isAccepted &= client.SetItemPreview(*update, staging_.PreviewFile());
    if (!isAccepted) return Code::ContentRefused;

    auto note = data.changeNote.empty() ? std::nullopt : std::optional(StringUtil::Truncate(data.changeNote, data.MaxChangeNoteLength));
    return client.SubmitItemUpdate(*update, note, AnswerOnce(&Uploads::OnSubmitted)) ? Code::Ok : Code::SubmitRefused;
}

void Uploads::OnSubmitted(const CallAnswer& answer) {
    Finish({UpdateCodeOf(answer), answer.IsOk() ? answer.item : 0, answer.needsLegalAgreement});
}

ISteamClient::Callback Uploads::AnswerOnce(void (Uploads::*handle)(const CallAnswer&), void (Uploads::*late)(const CallAnswer&)) {
    return [self = Ref<Uploads>(this), upload = queue_.front().result, isOpen = true, handle, late](const CallAnswer& answer) mutable {
        if (!isOpen) return;
        isOpen = false;
        // The result identifies the upload. If A is cancelled while its item is being created and
        // B moves to the front, A's answer doesn't match and can't advance B.
        auto isCurrent = !self->queue_.empty() && self->queue_.front().result == upload;
        if (isCurrent) (self.Get()->*handle)(answer);
        else if (late) (self.Get()->*late)(answer);
    };
}

void Uploads::DeleteLateItem(const CallAnswer& answer) {
    // This item was created after its upload was given up, so `createdItem_` never held it and
    // `LinkOrDelete` couldn't delete it.
    if (auto client = link_.Client(); client && answer.IsOk()) client->DeleteItem(answer.item);
}

void Uploads::Cancel(const AsyncResult<WorkshopSubmitInfo>& upload) {
    auto found = std::ranges::find(queue_, &upload, [](auto& waiting) { return waiting.result.Get(); });
    // `Finish` keeps a completed upload in the queue while its listeners run. Erasing it here
    // would make `Finish` pop the wrong entry.
    if (found == queue_.end() || upload.IsComplete()) return;
    auto isCurrent = found == queue_.begin();
    auto result = found->result;
    // An upload that still waits has no item and no staged files. The cleanup reads the front of
    // the queue, so it must come before the erasure.
    if (isCurrent) ReportErrors(link_.context, typeid(*this), [&] { LinkOrDelete({Code::Failed}); });
    queue_.erase(found);
    result->Complete({Code::Failed});
    if (isCurrent) StartNext();
}

void Uploads::Finish(const WorkshopSubmitInfo& info) {
    // It stays in the queue until the end, so that an upload which its listeners ask for waits its turn.
    auto [submission, result] = queue_.front();
    // The link is made before the result completes, so listeners already find it in `MyItems`. An
    // exception is reported and doesn't hold up the queue.
    ReportErrors(link_.context, typeid(*this), [&] { LinkOrDelete(info); });
    result->Complete(info);
    ReportErrors(link_.context, typeid(*this), [&, dialogs = submission.dialogs] { ReportUploadOutcome(dialogs, info); });
    queue_.pop_front();
    StartNext();
}

void Uploads::StartNext() {
    if (!queue_.empty()) Start();
}

void Uploads::LinkOrDelete(const WorkshopSubmitInfo& info) {
    // Emptied even when the client is gone, or a later failed upload would delete this item.
    auto created = std::exchange(createdItem_, {});
    auto client = link_.Client();
    if (!client) return;
    staging_.Clear();
    auto& submission = queue_.front().submission;
    // This also runs after an update of an existing item, and fetches its details again.
    if (info.code == Code::Ok) myItems_->RegisterCreatedItem(info.id, submission.tank->GetIdentity(), submission.allowsCopies);
    else if (created) client->DeleteItem(*created);
}

void Uploads::ReportUploadOutcome(const DialogOptions& dialogs, const WorkshopSubmitInfo& info) {
    auto& context = link_.context;
    auto& ui = context.Resolve<IUiService>();
    // The player may answer the dialog much later, so the action keeps this object alive.
    auto openPage = [self = Ref<Uploads>(this), item = info.id] { self->OpenItemPage(item); };
    if (info.code != Code::Ok) ui.ShowOutcome(dialogs, NoticeText(WorkshopTexts::SubmitCodeText(info.code, context), context));
    else if (info.needsLegalAgreement) ui.ShowMessageWithAction(LocalizedText::Create("Workshop.AcceptAgreement", context), openPage);
    else ui.AskConfirmation(LocalizedText::Create("Workshop.OpenPageQuestion", context), openPage);
}

void Uploads::OpenItemPage(PublishedFileId item) const {
    link_.context.Resolve<IAppServices>().OpenAddress(std::string(ItemPagePrefix) + std::to_string(item));
}

}
