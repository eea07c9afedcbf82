#include "ui/kit/StyleService.h"

namespace game {

namespace {

/// What differs between the two halves.
template <class Key> struct HalfOf;
template <> struct HalfOf<TextStyleKey> {
    static TextStyleKey KeyOf(const auto& owner) { return owner.GetTextStyleKey(); }
    static void Apply(IStyledText& text, const ITextStyle& style) { text.ApplyTextStyle(style); }
};
template <> struct HalfOf<FontStyleKey> {
    static FontStyleKey KeyOf(const auto& owner) { return owner.GetFontStyleKey(); }
    static void Apply(IStyledText& text, const ITextStyle& style) { text.ApplyFontStyle(style); }
};

template <class Key> using Styles = Map<Key, Ref<ITextStyle>>;
template <class Key> using Texts = Map<Key, std::vector<Ref<IStyledText>>>;

template <class Key> bool Holds(const Styles<Key>& styles, const Ref<ITextStyle>& style) {
    auto found = styles.TryGetValue(HalfOf<Key>::KeyOf(*style));
    return found && *found == style;
}

template <class Key> bool Take(Styles<Key>& styles, const Ref<ITextStyle>& style) {
    auto key = HalfOf<Key>::KeyOf(*style);
    if (key == Key::None || styles.TryGetValue(key)) return false;
    styles.Set(key, style);
    return true;
}

template <class Key> void ApplyTo(const Texts<Key>& texts, const Styles<Key>& styles, const Ref<ITextStyle>& style) {
    if (!Holds(styles, style)) return;
    if (auto waiting = texts.TryGetValue(HalfOf<Key>::KeyOf(*style)))
        for (auto& text : std::vector(*waiting)) HalfOf<Key>::Apply(*text, *style);
}

template <class Key> void AddText(Texts<Key>& texts, const Styles<Key>& styles, const Ref<IStyledText>& text, bool applies) {
    auto key = HalfOf<Key>::KeyOf(*text);
    if (key == Key::None) return;
    texts.GetOrAdd(key).push_back(text);
    if (auto style = styles.TryGetValue(key); style && applies) HalfOf<Key>::Apply(*text, **style);
}

template <class Key> void RemoveText(Texts<Key>& texts, const Ref<IStyledText>& text) {
    auto list = texts.TryGetValue(HalfOf<Key>::KeyOf(*text));
    if (!list) return;
    if (auto found = std::ranges::find(*list, text); found != list->end()) list->erase(found);
}

}

void StyleService::RegisterStyle(const Ref<ITextStyle>& style, bool applies) {
    bool hasLook = Take(look_.styles, style);
    bool hasFont = Take(font_.styles, style);
    if (!applies || !(hasLook || hasFont)) return;
    ApplyTo(look_.texts, look_.styles, style);
    ApplyTo(font_.texts, font_.styles, style);
}

void StyleService::UnregisterStyle(const Ref<ITextStyle>& style) {
    if (Holds(look_.styles, style)) look_.styles.Remove(style->GetTextStyleKey());
    if (Holds(font_.styles, style)) font_.styles.Remove(style->GetFontStyleKey());
}

bool StyleService::IsStyleRegistered(const Ref<ITextStyle>& style) const {
    return Holds(look_.styles, style) || Holds(font_.styles, style);
}

void StyleService::AddStyleView(const Ref<IStyledText>& text, bool applies) {
    AddText(look_.texts, look_.styles, text, applies);
    AddText(font_.texts, font_.styles, text, applies);
}

void StyleService::RemoveStyleView(const Ref<IStyledText>& text) {
    RemoveText(look_.texts, text);
    RemoveText(font_.texts, text);
}

}
