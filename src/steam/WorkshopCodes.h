#pragma once
#include "api/ISteamService.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"

namespace game {

// How the requests to Steam end. The numbers are fixed.

enum class WorkshopSubmitCode : std::uint8_t {
    Ok,
    SteamUnavailable,
    CreateRefused,
    UpdateRefused,
    SubmitRefused,
    ContentRefused,   ///< the title, the folder or the preview

    CreateIoFailure,
    InsufficientPrivilege,
    Banned,
    Timeout,
    NotLoggedOn,
    ServiceUnavailable,
    InvalidParameter,
    AccessDenied,
    LimitExceeded,
    FileNotFound,
    DuplicateRequest,
    DuplicateName,
    ServiceReadOnly,
    Failed,

    UpdateIoFailure,
    UpdateFailed,
    UpdateInvalidParameter,
    UpdateAccessDenied,
    UpdateFileNotFound,
    UpdateLockingFailed,
    UpdateLimitExceeded,
    UpdateOtherFailure,

    ContentNotPrepared,
    PictureMissing,   ///< of a wall background
    PictureNotCopied,
    TooManyItems = 33
};

enum class PictureExport : std::uint8_t;
namespace ResultCodes {
/// Returns what the export of one of its pictures means for an upload.
WorkshopSubmitCode FromStatus(PictureExport status);
}

struct WorkshopSubmitInfo {
    WorkshopSubmitCode code = WorkshopSubmitCode::Ok;
    PublishedFileId id = 0;
    /// Others see the item only after the player has accepted the Workshop's agreement.
    bool needsLegalAgreement = false;
};

enum class UnsubscribeCode : std::uint8_t { Unsubscribed, IoFailure, Failed, NotSubscribed, SteamUnavailable };

/// For the player's published items and for the subscribed ones.
enum class QueryCode : std::uint8_t {
    Complete,
    Partial,   ///< the list is usable, but some item got no answer
    SteamUnavailable = 3,
    QueryRefused,
    SendRefused,
    IoFailure,
    Failed
};
constexpr bool WasRefused(QueryCode code) { return code == QueryCode::QueryRefused || code == QueryCode::SendRefused; }

/// For adding to the player's screenshots.
enum class WorkshopActionCode : std::uint8_t { Added, SwitchedOff, SteamUnavailable, Failed, IoFailure, Refused, OtherFailure };

namespace WorkshopTexts {

Text SteamUnavailable(ServiceContainer& context);
Text SubmitCodeText(WorkshopSubmitCode code, ServiceContainer& context);
Text UnsubscribeCodeText(UnsubscribeCode code, ServiceContainer& context);
Text QueryCodeText(QueryCode code, ServiceContainer& context);
Text ActionCodeText(WorkshopActionCode code, ServiceContainer& context);

}

}
