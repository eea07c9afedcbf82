#pragma once
#include "base/Result.h"
#include "core/texts/IText.h"

namespace game {

class ServiceContainer;

/// What the player reads when a file that they chose can't be used.
namespace FileTexts {
Text NotSaved(const Outcome& failure, ServiceContainer& context);
/// `notInFileKey` is the sentence for a file that is damaged or holds something else.
Text NotLoaded(const Outcome& failure, std::string_view notInFileKey, ServiceContainer& context);
}

}
