/*
 * Writes a point in time through ICU in the format of a culture.
 */
#include "text/language/TimestampText.h"
#include "text/language/IcuStatus.h"
#include <memory>
#include <unicode/datefmt.h>

namespace game {

std::string ToDisplayText(Timestamp time, const std::string& culture) {
    auto status = U_ZERO_ERROR;
    // The skeleton names the wanted fields, not their order; j stands for the culture's own 12- or
    // 24-hour clock.
    std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createInstanceForSkeleton("yMdjm", icu::Locale(culture.c_str()), status));
    RequireSuccess(status, "Dates can't be written");
    icu::UnicodeString shown;
    // ICU counts in milliseconds.
    format->format(SecondsBetween({}, time) * 1000, shown);
    std::string text;
    return shown.toUTF8String(text);
}

}
