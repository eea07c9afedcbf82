#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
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

/// Date, hour and minute in the language in which they are shown.
class TimestampText final : public IText {
public:
    TimestampText(Timestamp time, const ServiceContainer& context) : context_(context), time_(time) {}
    std::string GetString() const override { return ToDisplayText(time_, context_); }
    bool Equals(const IText& other) const override {
        return dynamic_cast<const TimestampText*>(&other) && other.GetString() == GetString();
    }

private:
    const ServiceContainer& context_;
    const Timestamp time_;
};

}
