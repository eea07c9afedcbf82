#include "state/operations/OperationTexts.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/GameMessages.h"

namespace game {

Text OperationTexts::TitleText(ServiceContainer& context) { return LocalizedText::Create("Common.ProgressTitle", context); }

Text OperationTexts::ProgressText(float fraction, ServiceContainer& context) { return PercentText(fraction, context); }

Text OperationTexts::StatusText(OperationKind kind, const Text& tip, ServiceContainer& context) {
    return kind == OperationKind::WithTip && tip ? TipText(tip, context) : LocalizedText::Create(CommonKeys::Empty, context);
}

}
