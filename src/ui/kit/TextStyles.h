#pragma once
#include "core/ContextBehaviour.h"
#include "ui/kit/StyleService.h"

namespace game {

/// Makes the text on its object a template for all `StyledText`s with its keys. A template whose keys are taken removes its object.
class TextStyleSource final : public ContextBehaviour, public ITextStyle {
public:
    Ref<engine::TextGraphic> text;   ///< the template
    Ref<engine::TextOutline> outline;
    Ref<engine::TextShadow> shadow;
    TextStyleKey textStyleKey{};
    FontStyleKey fontStyleKey{};

    TextStyleKey GetTextStyleKey() const override { return textStyleKey; }
    FontStyleKey GetFontStyleKey() const override { return fontStyleKey; }
    const engine::TextGraphic& GetTemplate() const override { return *text; }
    const engine::TextOutline* GetOutline() const override { return outline.Get(); }
    const engine::TextShadow* GetShadow() const override { return shadow.Get(); }

    void OnEnable() override;
    void OnDisable() override;
};

/// Gives the text on its object the look of the template with its keys, but for what it keeps.
class StyledText final : public ContextBehaviour, public IStyledText {
public:
    /// What the text keeps of its own.
    struct Kept {
        bool color = false;
        bool lineSpacing = false;
        bool alignment = false;
        bool horizontalOverflow = false;
        bool verticalOverflow = false;
        bool outline = false;
        bool shadow = false;
    };
    Kept keeps;
    TextStyleKey textStyleKey{};
    FontStyleKey fontStyleKey{};

    TextStyleKey GetTextStyleKey() const override { return textStyleKey; }
    FontStyleKey GetFontStyleKey() const override { return fontStyleKey; }
    void ApplyTextStyle(const ITextStyle& style) override;
    void ApplyFontStyle(const ITextStyle& style) override;

    void OnEnable() override;
    void OnDisable() override;
};

}
