#include "ui/kit/TextLabel.h"
#include "core/IContextHolder.h"
#include "core/ServiceContainer.h"
#include "engine/scene/GameObject.h"
#include "text/language/LanguageSettings.h"

namespace game {

void TextLabel::Show(const Text& text) {
    shown_ = text;
    SetText(shown_ ? shown_->GetString() : std::string());
}

void TextLabel::Refresh() {
    if (shown_) SetText(shown_->GetString());   // else it is a sign, or was typed
}

void TextLabel::OnEnable() {
    TextGraphic::OnEnable();
    auto holder = GetGameObject().GetComponentInParent<IContextHolder>(true);
    auto context = holder ? holder->FindContext() : nullptr;
    auto texts = context ? context->Find<ITextService>() : nullptr;
    if (texts) texts->LanguageChanged().Add(Bind<&TextLabel::OnLanguageChanged>(this));
    texts_ = texts;
    auto settings = context ? context->Find<ILanguageSettings>() : nullptr;
    OnLanguageChanged(settings ? settings->CurrentLanguage() : DefaultLanguage);
}

void TextLabel::OnLanguageChanged(Language language) {
    const auto isJapanese = language < Languages.size() && Languages[language].code == std::string_view("ja");
    SetHanShapes(isJapanese ? engine::HanShapes::Japanese : engine::HanShapes::Chinese);
    Refresh();
}

void TextLabel::OnDisable() {
    TextGraphic::OnDisable();
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Remove(Bind<&TextLabel::OnLanguageChanged>(this));
    texts_ = nullptr;
}

}
