/*
 * Builds one row of the key hints and fills it with a control and its text. `AddTo` creates both
 * signs, the mouse and the key, and stores their parts; `SetHint` then only switches between them,
 * so a row can be reused for another hint. `ShowMouse` lights one of three parts, and `ShowKey`
 * shows either an icon or a label.
 */
#include "ui/input/ControlHintRow.h"
#include "core/texts/LocalizedText.h"

namespace game {

using engine::KeyCode;

namespace {

constexpr float BorderWidth = 1.5f;
constexpr float SignWidth = 38, SignHeight = 28;

Ref<engine::Image> AddFrame(const Box& box, float radius) {
    auto frame = box.Surface(Style::Fill, radius);
    frame->look.border = Style::SoftInk;
    frame->look.borderWidth = BorderWidth;
    frame->raycastTarget = false;
    return frame;
}

// Has to cover the keys in the hints for which `GameKeys::LabelOf` is empty, or their sign would
// stay blank.
Icon IconOf(KeyCode key) {
    switch (key) {
        case KeyCode::LeftArrow: return Icon::Back;
        case KeyCode::RightArrow: return Icon::ArrowRight;
        case KeyCode::LeftShift:
        case KeyCode::RightShift: return Icon::Shift;
        default: return Icon::None;
    }
}

}

Ref<ControlHintRow> ControlHintRow::AddTo(const Box& box) {
    auto row = box.Row();
    auto hint = row.Add<ControlHintRow>();
    auto sign = row.Column({.spacing = 0});
    sign.Object().GetComponent<engine::Stack>()->stretchesBreadth = false;
    sign.Part("Width", {.width = SignWidth});   // the texts of all rows begin at one line, unless a key is too long for that

    auto mouse = sign.Row({.spacing = 1, .padding = 4, .extent = {22, SignHeight}});
    // The radius is half the width of 22, so the outline ends in half circles.
    AddFrame(mouse, 11);
    hint->mouse = &mouse.Object();
    // In the order of the row, left to right; `MouseSign` has another one.
    for (auto part : {&hint->leftButton, &hint->wheel, &hint->rightButton}) {
        *part = mouse.Part("Button", {.height = 9, .grow = 1}).Surface(Style::Accent, 2);
        (*part)->raycastTarget = false;
    }

    auto key = sign.Row({.padding = 2, .packing = 0.5f, .extent = {.height = SignHeight}});
    auto& keyStack = *key.Object().GetComponent<engine::Stack>();
    keyStack.left = keyStack.right = Style::Tight;
    AddFrame(key, Style::SmallRadius);
    hint->key = &key.Object();
    hint->keyLabel = key.Label(TextLook::Caption);
    hint->keyLabel->SetColor(Style::Ink);
    hint->keyIcon = key.Symbol(Icon::None, Style::Ink, Style::CaptionSize);

    hint->textLabel = row.Label(TextLook::Caption, {}, {.grow = 1});
    hint->textLabel->SetColor(Style::Ink);
    return hint;
}

void ControlHintRow::SetHint(const std::optional<ControlHint>& hint) {
    GetGameObject().SetActive(hint.has_value());
    if (!hint) return;
    textLabel->Show(LocalizedText::Create(hint->textKey, Context()));
    if (auto sign = std::get_if<MouseSign>(&hint->control)) return ShowMouse(*sign);
    // The first key of a group decides on the icon: `LeftShift` has one, while the movement keys
    // have none and show the group's label.
    if (auto group = std::get_if<KeyGroup>(&hint->control))
        return ShowKey(GameKeys::KeysOf(*group).front(), GameKeys::LabelOf(*group, Context()));
    // Only a `KeyHintAction` is left here. A new kind of control needs its own branch above, or
    // `std::get` throws.
    auto pressed = GameKeys::KeyFor(std::get<KeyHintAction>(hint->control));
    ShowKey(pressed, GameKeys::LabelOf(pressed, Context()));
}

void ControlHintRow::ShowMouse(MouseSign sign) {
    mouse->SetActive(true);
    key->SetActive(false);
    // Unlit parts turn transparent instead of inactive, so that they keep their place in the row.
    auto light = [](const Ref<engine::Image>& part, bool isOn) { part->SetColor(isOn ? Style::Accent : engine::Color::clear); };
    light(leftButton, sign == MouseSign::LeftButton);
    light(wheel, sign == MouseSign::Wheel);
    light(rightButton, sign == MouseSign::RightButton);
}

void ControlHintRow::ShowKey(KeyCode pressed, const Text& label) {
    mouse->SetActive(false);
    key->SetActive(true);
    auto icon = IconOf(pressed);
    keyIcon->GetGameObject().SetActive(icon != Icon::None);
    keyIcon->SetText(TextOf(icon));
    keyLabel->GetGameObject().SetActive(icon == Icon::None);
    keyLabel->Show(label);
}

}
