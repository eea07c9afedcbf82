#pragma once
#include "api/IQueuedOperation.h"
#include "core/texts/IText.h"

namespace game {

class ServiceContainer;

/// The texts of the progress screen.
namespace OperationTexts {
Text TitleText(ServiceContainer& context);
/// Shows a fraction from 0 to 1 as whole per cent.
Text ProgressText(float fraction, ServiceContainer& context);
/// Returns the running game's next tip. The text is empty without a game, and unless the kind shows tips.
Text StatusText(OperationKind kind, ServiceContainer& context);
}

}
