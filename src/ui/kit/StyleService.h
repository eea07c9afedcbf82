#pragma once
#include "base/Map.h"
#include "base/Ref.h"
#include "engine/ui/text/TextGraphic.h"
#include "ui/kit/Palette.h"
#include <vector>

namespace game {

/// The names of text styles and of fonts. `None` takes part in nothing.
enum class TextStyleKey : std::int32_t { None };
enum class FontStyleKey : std::int32_t { None };

/// A text that others shall look like. The first style with a key keeps it.
class ITextStyle : public virtual Shared {
public:
    virtual TextStyleKey GetTextStyleKey() const = 0;
    virtual FontStyleKey GetFontStyleKey() const = 0;
    virtual const engine::TextGraphic& GetTemplate() const = 0;
    /// `GetOutline` and `GetShadow` may be null.
    virtual const engine::TextOutline* GetOutline() const = 0;
    virtual const engine::TextShadow* GetShadow() const = 0;
};

/// A text that looks like the style with its keys.
class IStyledText : public virtual Shared {
public:
    virtual TextStyleKey GetTextStyleKey() const = 0;
    virtual FontStyleKey GetFontStyleKey() const = 0;
    virtual void ApplyTextStyle(const ITextStyle& style) = 0;
    virtual void ApplyFontStyle(const ITextStyle& style) = 0;
};

/// Gives texts their styles, in whatever order both are registered, and knows the colours of the palette.
class StyleService final : public virtual Shared {
public:
    /// With `applies`, the texts that wait for the style take it at once.
    void RegisterStyle(const Ref<ITextStyle>& style, bool applies);
    /// Texts keep the look that they have taken.
    void UnregisterStyle(const Ref<ITextStyle>& style);
    /// Whether the style holds one of its keys.
    bool IsStyleRegistered(const Ref<ITextStyle>& style) const;

    /// A text that is added twice is styled twice, and must be removed twice.
    void AddStyleView(const Ref<IStyledText>& text, bool applies);
    void RemoveStyleView(const Ref<IStyledText>& text);

    engine::Color GetColor(ColorKey key) const { return GetPaletteColor(key); }

private:
    /// One half of a style: what belongs to one kind of key.
    template <class Key> struct Half {
        Map<Key, Ref<ITextStyle>> styles;
        Map<Key, std::vector<Ref<IStyledText>>> texts;
    };
    Half<TextStyleKey> look_;
    Half<FontStyleKey> font_;
};

}
