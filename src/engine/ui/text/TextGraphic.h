#pragma once
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/text/TextLayout.h"
#include <optional>

namespace engine {

/// Where a text stands in its rectangle.
enum class TextAnchor : std::uint8_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
enum class HorizontalOverflow : std::uint8_t {
    Wrap,
    Overflow,   ///< goes on beyond the rectangle
    Ellipsis,   ///< ends in "…" where the rectangle ends
};
enum class VerticalOverflow : std::uint8_t { Truncate, Overflow };

/// Shows a text. Setters ignore a value equal to the present one. The text is shaped again only when it, its look or its width has changed.
class TextGraphic : public Graphic {
public:
    const std::string& GetText() const { return text_; }
    void SetText(std::string text);

    struct Look {
        Font font = Font::Text;
        FontStyle fontStyle = FontStyle::Regular;
        float fontSize = 19;
        float lineSpacing = 1;
        TextAnchor alignment = TextAnchor::MiddleLeft;
        HorizontalOverflow horizontalOverflow = HorizontalOverflow::Ellipsis;
        VerticalOverflow verticalOverflow = VerticalOverflow::Overflow;
        int maxLines = 0;   ///< of wrapped text, which then ends in "…"; 0: unlimited

        bool operator==(const Look&) const = default;
    };
    const Look& GetLook() const { return look_; }
    void SetLook(const Look& look);
    void SetHanShapes(HanShapes shapes);

    /// The text on one line, without limits, in pixels of the screen. For carets and selections.
    const TextLayout& NaturalLayout();

    void OnPopulateMesh(UiMesh& mesh) override;
    Vector2 PreferredSize(float width) override;

private:
    struct ShapedText {
        TextFormat format;
        TextLayout layout;
    };
    /// Widths are pixels; 0: unlimited.
    const TextLayout& Shape(std::optional<ShapedText>& kept, float maxWidth);
    const TextLayout& FittedLayout(float width);
    int ShownLineCount(const TextLayout& layout, float height) const;

    std::string text_;
    Look look_;
    HanShapes hanShapes_ = HanShapes::Chinese;
    std::optional<ShapedText> natural_;
    std::optional<ShapedText> fitted_;
};

/// Copies of a text's glyphs behind the text on the same object. After a change of its fields call the text's `SetDirty`.
class TextEffect : public Component {
public:
    Color effectColor{0, 0, 0, 0.5f};
    Vector2 effectDistance{1, -1};
    bool useGraphicAlpha = true;   ///< the copies fade with the text

    /// Factors of the distance, one for each copy.
    virtual std::span<const Vector2> CopyDirections() const = 0;
    void OnEnable() override { MarkTextChanged(); }
    void OnDisable() override { MarkTextChanged(); }

private:
    void MarkTextChanged();
};

/// One copy, moved by the distance.
class TextShadow : public TextEffect {
public:
    std::span<const Vector2> CopyDirections() const override;
};

/// Four copies, moved by the distance to each corner.
class TextOutline : public TextEffect {
public:
    std::span<const Vector2> CopyDirections() const override;
};

}
