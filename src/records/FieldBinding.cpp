/*
 * Examines a proposed name against its kind's length limit and the field's own validation, and
 * stores and announces it only if the outcome is Accepted or Shortened.
 */
#include "records/FieldBinding.h"
#include "api/IFieldTextRules.h"
#include "base/StringUtil.h"
#include "core/PlainText.h"

namespace game {

const Text& FieldBinding::GetText() const {
    if (!text_) text_ = context_.Resolve<IFieldTextRules>().DefaultText(field_.Kind());
    return text_;
}

int FieldBinding::MaxLength() const { return context_.Resolve<IFieldTextRules>().MaxLength(field_.Kind()); }

FieldBinding::Examined FieldBinding::Examine(const Text& text) const {
    auto asked = text->GetString();
    if (asked.empty()) return {NameStatus::Empty, {}};
    // Cutting comes before validation, so the field judges the text that would really be stored.
    auto shortened = StringUtil::Truncate(asked, MaxLength());
    auto fits = shortened == asked;
    auto name = fits ? text : TextFactory::FromPlainString(std::move(shortened));
    auto verdict = field_.ValidateText(*name);
    // Shortened means that the cut text passed; when the field refuses it, that refusal is
    // returned instead.
    return {verdict == NameStatus::Accepted && !fits ? NameStatus::Shortened : verdict, std::move(name)};
}

NameStatus FieldBinding::TrySetText(const Text& text) {
    auto [status, name] = Examine(text);
    if (status == NameStatus::Accepted || status == NameStatus::Shortened) {
        // Stored before the event, so that listeners already read the new name.
        SetText(std::move(name));
        changes_.Raise();
    }
    return status;
}

}
