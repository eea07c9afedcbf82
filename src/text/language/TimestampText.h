#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "core/values/Timestamp.h"
#include <string>

namespace game {

/// Date, hour and minute by this computer's clock, as the people of a culture write them.
std::string ToDisplayText(Timestamp time, const std::string& culture);
/// For the people of the current language.
inline std::string ToDisplayText(Timestamp time, const ServiceContainer& context) {
    return ToDisplayText(time, context.Resolve<ILanguageSettings>().Culture());
}

}
