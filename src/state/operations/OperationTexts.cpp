/*
 * Builds the title, percentage and status line of the progress screen from the context's services,
 * without keeping any state.
 */
#include "state/operations/OperationTexts.h"
#include "api/IGameStateService.h"
#include "core/texts/LocalizedText.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/GameMessages.h"

namespace game {

Text OperationTexts::TitleText(ServiceContainer& context) { return LocalizedText::Create("Common.ProgressTitle", context); }

Text OperationTexts::ProgressText(float fraction, ServiceContainer& context) { return PercentText(fraction, context); }

Text OperationTexts::StatusText(OperationKind kind, ServiceContainer& context) {
    auto games = context.Find<IGameStateService>();
    // Each lookup passes null on: without the service, the WithTip kind, a game or a tip, the
    // chain ends in the empty text.
    auto game = games && kind == OperationKind::WithTip ? games->CurrentGameState() : nullptr;
    auto tip = game ? game->GetIdentifiedRecord().GetProgress().GetJournal().TipText(TipMode::InOrder) : nullptr;
    return tip ? TipText(tip, context) : LocalizedText::Create(CommonKeys::Empty, context);
}

}
