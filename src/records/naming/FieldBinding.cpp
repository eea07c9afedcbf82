/*
 * Keeps one object's editable name within the length allowed for its kind. The default name is
 * asked for when the name is first read, and then stored. A rename goes through Examine, which
 * shortens the text before the object judges it, and only a name that passes is stored and
 * announced.
 */
#include "records/naming/FieldBinding.h"
#include "api/IFieldTextRules.h"
#include "base/StringUtil.h"
#include "core/texts/PlainText.h"
#include "text/messages/Message.h"

namespace game {

const Text& FieldBinding::GetText() const {
    if (!text_) text_ = Shortened(context_.Resolve<IFieldTextRules>().DefaultText(field_.Kind()));
    return text_;
}

Text FieldBinding::TextForCopy() const {
    constexpr Message<Text> copyName{"Name.Copy"};
    const auto whole = copyName(GetText(), context_);
    // With a limit of 20, a name of 18 units whose copy name has 25 gives an excess of 5, so 13
    // units of the name are kept and the added words stay whole.
    const int excess = StringUtil::Length(whole->GetString()) - MaxLength();
    if (excess <= 0) return whole;
    const auto original = GetText()->GetString();
    const int kept = std::max(StringUtil::Length(original) - excess, 0);
    return copyName(TextFactory::FromPlainString(StringUtil::Truncate(original, kept)), context_);
}

int FieldBinding::MaxLength() const { return context_.Resolve<IFieldTextRules>().MaxLength(field_.Kind()); }

Text FieldBinding::Shortened(const Text& text) const {
    const auto original = text->GetString();
    const int maxLength = MaxLength();
    return StringUtil::Length(original) <= maxLength ? text : TextFactory::FromPlainString(StringUtil::Truncate(original, maxLength));
}

FieldBinding::Examined FieldBinding::Examine(const Text& text) const {
    if (text->GetString().empty()) return {NameStatus::Empty, {}};
    auto name = Shortened(text);
    auto verdict = field_.ValidateText(*name);
    // Shortened returns the same object for a text that fits, so a different one means that it was
    // cut. A refusal takes precedence over that.
    return {verdict == NameStatus::Accepted && name != text ? NameStatus::Shortened : verdict, std::move(name)};
}

NameStatus FieldBinding::TrySetText(const Text& text) {
    auto [status, name] = Examine(text);
    if (status == NameStatus::Accepted || status == NameStatus::Shortened) {
        SetText(name);
        changes_.Raise();
    }
    return status;
}

}
