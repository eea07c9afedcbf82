/*
 * Turns the codes of finished Steam requests into texts for the player, and the outcome of a
 * picture export into an upload code. Codes with a text of their own are picked out one by one;
 * the rest share a general text through `Unexpected`, which logs the code's name.
 */
#include "steam/WorkshopCodes.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "engine/system/Debug.h"
#include "records/pictures/AssetSlotLoader.h"

namespace game {

WorkshopSubmitCode ResultCodes::FromStatus(PictureExport status) {
    switch (status) {
        case PictureExport::Done: return WorkshopSubmitCode::Ok;
        case PictureExport::Failed: return WorkshopSubmitCode::PictureNotCopied;
        case PictureExport::NoPicture: return WorkshopSubmitCode::PictureMissing;
        // A status without a case of its own counts as a general failure, so an upload can't take
        // it for success.
        default: return WorkshopSubmitCode::Failed;
    }
}

}

namespace game::WorkshopTexts {
namespace {

/// For what a player can't do anything about. The log tells what it was.
Text Unexpected(auto code, ServiceContainer& context) {
    engine::Debug::LogWarning("Steam has answered " + std::string(EnumName(code)) + ".");
    return LocalizedText::Create("Dialog.UnexpectedResult", context);
}

}

Text SteamUnavailable(ServiceContainer& context) { return LocalizedText::Create("Workshop.SteamUnavailable", context); }

// `Ok` has no case and would be logged as unexpected, so pass only the codes of failures.
Text SubmitCodeText(WorkshopSubmitCode code, ServiceContainer& context) {
    switch (code) {
        case WorkshopSubmitCode::SteamUnavailable: return SteamUnavailable(context);
        case WorkshopSubmitCode::PictureMissing: return LocalizedText::Create("Workshop.FilesFailed", context);
        case WorkshopSubmitCode::TooManyItems: return LocalizedText::Create("Workshop.TooManyItems", context);
        default: return Unexpected(code, context);
    }
}

Text UnsubscribeCodeText(UnsubscribeCode code, ServiceContainer& context) {
    return code == UnsubscribeCode::SteamUnavailable ? SteamUnavailable(context) : Unexpected(code, context);
}

// Both refusals, `IoFailure` and `Failed` look the same to the player; only the log tells them
// apart. `Complete` and `Partial` have no text of their own here either.
Text QueryCodeText(QueryCode code, ServiceContainer& context) {
    return code == QueryCode::SteamUnavailable ? SteamUnavailable(context) : Unexpected(code, context);
}

Text ActionCodeText(WorkshopActionCode code, ServiceContainer& context) {
    switch (code) {
        case WorkshopActionCode::SteamUnavailable: return SteamUnavailable(context);
        case WorkshopActionCode::Failed: return LocalizedText::Create("Picture.SteamFailed", context);
        case WorkshopActionCode::IoFailure: return LocalizedText::Create("Picture.SteamUnreachable", context);
        case WorkshopActionCode::Refused: return LocalizedText::Create("Picture.SteamRefused", context);
        default: return Unexpected(code, context);
    }
}

}
