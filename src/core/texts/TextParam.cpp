/*
 * Turns a parameter into a string according to the type it holds: texts and strings supply their
 * own, while numbers go through the language settings.
 */
#include "core/texts/TextParam.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "core/texts/LocalizedText.h"

namespace game {

TextParam TextParam::FromKey(std::string_view key, ServiceContainer& context) { return FromText(LocalizedText::Create(key, context)); }

std::string TextParam::ToText(ServiceContainer& context) const {
    // A nested text is evaluated here, so it follows a change of language.
    if (auto text = std::get_if<Text>(&value_)) return *text ? (*text)->GetString() : std::string();
    if (auto string = std::get_if<std::string>(&value_)) return *string;
    auto& language = context.Resolve<ILanguageSettings>();
    if (auto count = Count()) return language.FormatNumber(*count);
    // Only a double is left at this point, so std::get can't throw.
    return language.FormatNumber(std::get<double>(value_), decimals_, isSigned_);
}

}
