#include "ui/kit/TextStyles.h"
#include "core/ServiceContainer.h"
#include "engine/scene/GameObject.h"

namespace game {

using namespace engine;

void TextStyleSource::OnEnable() {
    auto& styles = Context().Resolve<StyleService>();
    styles.RegisterStyle(Ref(this), true);
    if (!styles.IsStyleRegistered(Ref(this))) Destroy(Ref(&GetGameObject()));
}

void TextStyleSource::OnDisable() { Context().Resolve<StyleService>().UnregisterStyle(Ref(this)); }

void StyledText::OnEnable() { Context().Resolve<StyleService>().AddStyleView(Ref(this), true); }
void StyledText::OnDisable() { Context().Resolve<StyleService>().RemoveStyleView(Ref(this)); }

/// The object gets the effect when it has none.
template <class Effect> static void CopyEffect(GameObject& object, const Effect* source) {
    if (!source) return;
    auto effect = object.GetComponent<Effect>();
    if (!effect) effect = object.AddComponent<Effect>();
    effect->effectColor = source->effectColor;
    effect->effectDistance = source->effectDistance;
    effect->useGraphicAlpha = source->useGraphicAlpha;
}

void StyledText::ApplyTextStyle(const ITextStyle& style) {
    auto text = GetGameObject().GetComponent<TextGraphic>();
    auto& source = style.GetTemplate();
    if (!keeps.color) text->SetColor(source.GetColor());
    auto look = text->GetLook();
    auto& other = source.GetLook();
    if (!keeps.lineSpacing) look.lineSpacing = other.lineSpacing;
    if (!keeps.verticalOverflow) look.verticalOverflow = other.verticalOverflow;
    if (!keeps.horizontalOverflow) look.horizontalOverflow = other.horizontalOverflow;
    if (!keeps.alignment) look.alignment = other.alignment;
    text->SetLook(look);
    if (!keeps.outline) CopyEffect(GetGameObject(), style.GetOutline());
    if (!keeps.shadow) CopyEffect(GetGameObject(), style.GetShadow());
    text->SetDirty();
}

void StyledText::ApplyFontStyle(const ITextStyle& style) {
    auto text = GetGameObject().GetComponent<TextGraphic>();
    auto look = text->GetLook();
    auto& other = style.GetTemplate().GetLook();
    look.font = other.font;
    look.fontStyle = other.fontStyle;
    look.fontSize = other.fontSize;
    text->SetLook(look);
}

}
