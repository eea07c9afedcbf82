#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "core/values/Timestamp.h"
#include <string>

namespace game {

/// Returns date, hour and minute in the local time zone, in the culture's format.
std::string ToDisplayText(Timestamp time, const std::string& culture);
/// Uses the culture of the current language.
inline std::string ToDisplayText(Timestamp time, const ServiceContainer& context) {
    return ToDisplayText(time, context.Resolve<ILanguageSettings>().Culture());
}

}
