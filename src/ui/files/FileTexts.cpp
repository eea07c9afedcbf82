/*
 * Chooses the sentence for a file that couldn't be saved or loaded, by the kind of the failure.
 */
#include "ui/files/FileTexts.h"
#include "persistence/files/StoreJob.h"
#include "text/keys/CommonKeys.h"
#include "text/messages/Message.h"
#include "text/messages/OutcomeText.h"

namespace game {

Text FileTexts::NotSaved(const Outcome& failure, ServiceContainer& context) {
    constexpr Message<Text> notSaved{"File.SaveFailed"};
    return notSaved(LocalizedText::Create(OutcomeText::KeyFor(failure.Kind()), context), context);
}

Text FileTexts::NotLoaded(const Outcome& failure, std::string_view notInFileKey, ServiceContainer& context) {
    // Asked first, as this text takes precedence over the general reason.
    if (IsFromNewerVersion(failure)) return LocalizedText::Create("File.FromNewerVersion", context);
    const auto reason = OutcomeText::KeyFor(failure.Kind());
    // In these cases the content is the trouble, so the caller's own sentence replaces the general
    // reason.
    const bool isReadable = reason == CommonKeys::Empty || failure.Kind() == ErrorKind::UnreadableData;
    return LocalizedText::Create(isReadable ? notInFileKey : reason, context);
}

}
