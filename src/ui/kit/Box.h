#pragma once
#include "engine/ui/layout/Stack.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ColorPicker.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/InputField.h"
#include "engine/ui/widgets/VirtualList.h"
#include "ui/kit/Icon.h"
#include "ui/kit/Style.h"
#include "ui/kit/TextLabel.h"

namespace game {

enum class ButtonLook : std::uint8_t {
    Plain,
    Main,    ///< filled with the accent: one a screen
    Quiet,   ///< without a surface until the pointer is over it
};
enum class TextLook : std::uint8_t { Display, Title, Heading, Body, Caption };

class TextButton : public engine::Button {
public:
    Ref<TextLabel> label;
};

/// How a part stands in its row or column. Zero: as large as its content needs.
struct Extent {
    float width = 0;
    float height = 0;
    float grow = 0;   ///< its fraction of the free space
};
/// How a row or column lays out its parts.
struct Arrangement {
    float spacing = Style::Small;
    float padding = 0;
    float packing = 0;   ///< where the parts lie when none grows: 0 at the left or top, 1 at the right or bottom
    Extent extent = {};
};

/// Edges of the screen that a panel keeps to; in the middle without any.
struct Dock {
    bool left = false, right = false, top = false, bottom = false;
};

/// Builds prefabs in the game's look. A box is a row, a column or a panel; each call adds one part after the last and returns what its owner keeps:
///
///     auto panel = DialogPanel(object, {.width = 600});
///     auto head = panel.Row();
///     head.Symbol(Icon::Alert, Style::Danger);
///     screen->title = head.Label(TextLook::Heading);
///     auto buttons = panel.Row({.packing = 1});   // to the right
///     screen->ok = buttons.Action({}, ButtonLook::Main);
///
/// A view that several prefabs show has a function `AddTo(const Box&, …)` of its own, which builds it and fills its fields.
class Box {
public:
    /// The object has a `RectTransform`; to add parts it also needs a `Stack`.
    explicit Box(engine::GameObject& object) : object_(&object) {}

    engine::GameObject& Object() const { return *object_; }
    engine::RectTransform& Rect() const;
    template <class T, class... A> Ref<T> Add(A&&... arguments) const { return object_->AddComponent<T>(std::forward<A>(arguments)...); }

    /// Draws a rounded surface behind the parts. It takes the pointer.
    Ref<engine::Image> Surface(const engine::Color& color, float radius = 0) const;

    /// An empty part.
    Box Part(const char* name, const Extent& extent = {}) const;
    Box Row(const Arrangement& arrangement = {}) const;
    Box Column(const Arrangement& arrangement = {}) const;
    /// A lighter surface for things that belong together.
    Box Card(const Arrangement& arrangement = {.padding = Style::Medium}) const;
    /// Takes the free space between two parts.
    void Space(float grow = 1) const;
    void Line() const;

    Ref<TextLabel> Label(TextLook look, std::string text = {}, const Extent& extent = {}) const;
    /// Text of several lines.
    Ref<TextLabel> Paragraph(TextLook look, std::string text = {}, const Extent& extent = {}) const;
    Ref<engine::TextGraphic> Symbol(Icon icon, const engine::Color& color = Style::SoftInk, float size = Style::IconSize) const;
    Ref<engine::Image> Picture(const Extent& extent, float radius = Style::SmallRadius) const;

    Ref<TextButton> Action(std::string text, ButtonLook look = ButtonLook::Plain, const Extent& extent = {}, Icon icon = Icon::None) const;
    Ref<engine::Button> IconAction(Icon icon, ButtonLook look = ButtonLook::Quiet) const;
    Ref<engine::Toggle> Switch() const;
    /// A box with a check mark.
    Ref<engine::Toggle> CheckBox() const;
    Ref<engine::Slider> Slider(const Extent& extent = {.grow = 1}) const;
    Ref<engine::InputField> Field(const Extent& extent = {.grow = 1}) const;
    Ref<engine::Dropdown> Choice(const Extent& extent = {}) const;
    /// A column that scrolls, for parts of different heights. Add them to `content`.
    Ref<engine::ScrollRect> Scroll(const Arrangement& arrangement = {.extent = {.grow = 1}}) const;
    Ref<engine::VirtualList> List(float rowHeight = Style::RowHeight, const Extent& extent = {.grow = 1}) const;

private:
    friend Box GlassPanel(engine::GameObject& object, const Extent& size, const Dock& dock);
    void Arrange(engine::StackAxis axis, const Arrangement& arrangement) const;

    engine::GameObject* object_;
};

/// A column of glass over the scene. Height 0: as high as its content.
Box GlassPanel(engine::GameObject& object, const Extent& size, const Dock& dock = {});
/// A column of deeper glass in the middle of the dimmed screen, which takes the pointer.
Box DialogPanel(engine::GameObject& object, const Extent& size);
/// A text on deep glass near the point of the screen, as wide as it needs to be, and always within the window. It stands above or below the
/// button or row that it explains, and beside a panel that is a column of them.
void BuildHoverText(engine::GameObject& object, const Text& text, const engine::Vector2& screenPoint,
                    const engine::RectTransform* explained = nullptr);
/// A row of a list: lit under the pointer, content from left to right.
Box ListRow(engine::Transform& content, float height = Style::RowHeight);

}
