/*
 * Maps kinds of errors to the keys of sentences for the player.
 */
#include "text/messages/OutcomeText.h"
#include "text/keys/CommonKeys.h"

namespace game::OutcomeText {

std::string_view KeyFor(ErrorKind kind) {
    switch (kind) {
        case ErrorKind::NotFound: return "Error.NotFound";
        case ErrorKind::AccessDenied: return "Error.AccessDenied";
        case ErrorKind::InvalidPath: return "Error.BadPath";
        case ErrorKind::FileInUse: return "Error.FileInUse";
        case ErrorKind::UnreadableData: return "Error.Unreadable";
        case ErrorKind::Network: return "Error.Network";
        case ErrorKind::TimeOut: return "Error.TimedOut";
        case ErrorKind::DiskFull: return "Error.DiskFull";
        // Also takes kinds added to ErrorKind later, so SaveFailedText gives no reason for them
        // until they get a case above.
        default: return CommonKeys::Empty;
    }
}

}
