/*
 * Edits one line of text held in `text_` with two byte offsets, `anchor_` and `caretByte_`, whose
 * span is the selection; when they are equal there is only a caret. Typing, pasting, cutting and
 * deleting meet in Replace, which applies the limit, while presses, drags and caret keys go to
 * MoveCaret. Both end in ShowText, which derives scroll, caret and selection from those fields.
 * OnSelect must come before any editing, since it stores the text that Escape brings back.
 */
#include "engine/ui/widgets/InputField.h"
#include "base/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/text/TextBreaks.h"

namespace engine {

namespace StringUtil = game::StringUtil;

namespace {

constexpr double BlinkSeconds = 1.1;   // the caret is visible for one half of it
constexpr float HandTremor = 8;        // pixels that the pointer may move during a click

/// Puts spaces in the place of line breaks and tabs, and leaves out other control characters.
std::string OnOneLine(std::string_view text) {
    std::string line;
    for (char byte : text) {
        // The cast matters where char is signed: bytes from 0x80 up, parts of letters outside
        // ASCII, would be negative and count as control characters. A carriage return is dropped,
        // so a Windows line break becomes one space.
        auto isControl = static_cast<unsigned char>(byte) < ' ' || byte == '\x7F';
        if (byte == '\n' || byte == '\t') line += ' ';
        else if (!isControl) line += byte;
    }
    return line;
}

/// Images keep their own colour, and hiding them so doesn't sort the canvas again.
void Show(Image& image, bool isVisible) { image.CrossFadeColor(isVisible ? Color::white : Color::clear, 0); }

}

void InputField::SetText(std::string text) {
    text_ = OnOneLine(text);
    // The search looks before the given byte, so starting at byte + 1 leaves an offset alone that
    // already begins a character: in "abc", 2 is looked up from 3 and stays 2.
    auto nearest = [&](int byte) { return TextBreaks::PreviousCharacter(text_, byte + 1); };
    anchor_ = nearest(anchor_);
    caretByte_ = nearest(caretByte_);
    ShowText();
}

void InputField::OnEnable() {
    Selectable::OnEnable();
    if (Alive(textComponent)) ShowText();   // it may have been hidden while it was selected
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    textBeforeEdit_ = text_;
    // Shown later in the frame: the press that selects the field still means the text as the user saw it.
    anchor_ = 0;
    caretByte_ = int(text_.size());
    blinkStart_ = World::Current().clock.unscaledTime;
    isNewlySelected_ = true;
}

void InputField::OnUpdateSelected() {
    isNewlySelected_ = false;
    // Needed even if nothing was typed: ShowText reads the clock, which makes the caret blink.
    ShowText();
}

void InputField::OnDeselect() {
    // Comes first, because ShowText reads IsSelected: it now hides caret and selection, scrolls
    // back to 0 and lets a long text end in an ellipsis.
    Selectable::OnDeselect();
    ShowText();
    onEndEdit.Raise(text_);
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (event.button != MouseButton::Left || !IsSelected()) return;
    keepsSelection_ = selectsAllAtFirst && isNewlySelected_;
    if (keepsSelection_) return;
    auto byte = ByteAt(event.position);
    if (event.clickCount < 2) return MoveCaret(byte, false);
    auto word = TextBreaks::WordAt(text_, byte);
    anchor_ = word.first;
    MoveCaret(word.end, true);
    keepsSelection_ = true;
}

void InputField::OnDrag(const PointerEvent& event) {
    if (event.button != MouseButton::Left || !IsSelected()) return;
    if (keepsSelection_) {
        // A selected word or whole text survives 5 pixels of movement; at 9 it is given up, and a
        // new selection starts from where the button went down.
        if (Vector2::Distance(event.position, event.pressPosition) <= HandTremor) return;
        keepsSelection_ = false;
        anchor_ = ByteAt(event.pressPosition);
    }
    MoveCaret(ByteAt(event.position), true);
}

void InputField::OnText(std::string_view text) { Replace(OnOneLine(text)); }

void InputField::OnKey(const KeyEvent& event) {
    if (event.control && event.typed >= KeyCode::A && event.typed <= KeyCode::Z) return OnShortcut(event.typed);
    auto [first, end] = Selection();
    auto hasSelection = first != end;
    // Without Shift, an arrow key collapses a selection to its edge instead of moving on by a
    // character: from bytes 2 to 5, Left goes to 2 and Right to 5.
    auto leavesSelection = hasSelection && !event.shift;
    auto previous = [&] { return TextBreaks::PreviousCharacter(text_, caretByte_); };
    auto next = [&] { return TextBreaks::NextCharacter(text_, caretByte_); };
    switch (event.key) {
        case KeyCode::LeftArrow: return MoveCaret(leavesSelection ? first : previous(), event.shift);
        case KeyCode::RightArrow: return MoveCaret(leavesSelection ? end : next(), event.shift);
        case KeyCode::Home: return MoveCaret(0, event.shift);
        case KeyCode::End: return MoveCaret(int(text_.size()), event.shift);
        case KeyCode::Backspace:
            if (!hasSelection) anchor_ = previous();
            return Replace({});
        case KeyCode::Delete:
            if (!hasSelection) anchor_ = next();
            return Replace({});
        case KeyCode::Escape: {
            // Compared before SetText overwrites the text. SetText notifies nobody, so the change
            // is raised here.
            auto isChanged = text_ != textBeforeEdit_;
            SetText(textBeforeEdit_);
            if (isChanged) onValueChanged.Raise(text_);
            return EventSystem::Current().Select(nullptr);
        }
        case KeyCode::Return: return EventSystem::Current().Select(nullptr);
        default: return;
    }
}

void InputField::OnShortcut(KeyCode key) {
    auto [first, end] = Selection();
    auto& clipboard = World::Current().application.clipboard;
    if (key == KeyCode::A) {
        anchor_ = 0;
        return MoveCaret(int(text_.size()), true);
    }
    if (key == KeyCode::V) return OnText(clipboard);
    if (first == end) return;
    if (key == KeyCode::C || key == KeyCode::X) clipboard = text_.substr(std::size_t(first), std::size_t(end - first));
    if (key == KeyCode::X) Replace({});
}

void InputField::Replace(std::string_view text) {
    auto [first, end] = Selection();
    auto changed = text_;
    changed.erase(std::size_t(first), std::size_t(end - first));
    std::string added(text);
    // Only what stays beside the selection counts against the limit: with a limit of 10 and 8
    // units of which 3 are selected, 5 remain and up to 5 may be added.
    if (characterLimit > 0) added = StringUtil::Truncate(text, characterLimit - StringUtil::Length(changed));
    changed.insert(std::size_t(first), added);

    auto isChanged = changed != text_;
    text_ = std::move(changed);
    // Comes before the event, so that listeners find text and caret already in agreement.
    MoveCaret(first + int(added.size()), false);
    if (isChanged) onValueChanged.Raise(text_);
}

void InputField::MoveCaret(int byte, bool keepAnchor) {
    caretByte_ = byte;
    if (!keepAnchor) anchor_ = byte;
    blinkStart_ = World::Current().clock.unscaledTime;
    ShowText();
}

int InputField::ByteAt(const Vector2& screenPoint) const {
    auto& rect = textComponent->GetRectTransform();
    // No scroll is added, since ShowText shifts the text's own rect. With a local x of -40, a left
    // edge at -100 and 2 pixels per unit, the point lies 120 pixels into the layout.
    return textComponent->NaturalLayout().ByteAt((rect.ToLocal(screenPoint).x - rect.GetRect().x) * textComponent->PixelsPerUnit());
}

void InputField::ShowText() {
    textComponent->SetText(text_);
    auto look = textComponent->GetLook();
    look.horizontalOverflow = IsSelected() ? HorizontalOverflow::Overflow : HorizontalOverflow::Ellipsis;
    textComponent->SetLook(look);
    if (placeholder) placeholder->SetEnabled(text_.empty());

    auto& layout = textComponent->NaturalLayout();
    auto scale = textComponent->PixelsPerUnit();
    auto caretX = layout.CaretAt(caretByte_) / scale;
    auto caretWidth = caret->GetRectTransform().GetRect().width;
    auto& textRect = textComponent->GetRectTransform();
    auto viewWidth = textRect.GetRect().width;
    // The scroll is limited to the text's end and the caret, then raised until the caret's right
    // edge fits. With a view of 100, a text of 150 and a caret 2 wide, the caret at 150 gives 52;
    // moved to 60 it changes nothing, and at 20 it gives 20.
    auto scrollRange = std::max(layout.width / scale + caretWidth - viewWidth, 0.0f);
    scroll_ = IsSelected() ? std::min({scroll_, scrollRange, caretX}) : 0;
    if (IsSelected()) scroll_ = std::max(scroll_, caretX + caretWidth - viewWidth);
    textRect.SetAnchoredPosition({-scroll_, textRect.AnchoredPosition().y});

    auto place = [&](Image& image, float x) {
        image.GetRectTransform().SetAnchoredPosition({x - scroll_, image.GetRectTransform().AnchoredPosition().y});
    };
    auto blinkTime = std::fmod(World::Current().clock.unscaledTime - blinkStart_, BlinkSeconds);
    place(*caret, std::max(caretX - caretWidth / 2, 0.0f));   // between the letters
    Show(*caret, IsSelected() && blinkTime < BlinkSeconds / 2);

    auto [first, end] = Selection();
    auto selectionX = layout.CaretAt(first) / scale;
    auto& selectionRect = selection->GetRectTransform();
    place(*selection, selectionX);
    selectionRect.SetSizeDelta({layout.CaretAt(end) / scale - selectionX, selectionRect.SizeDelta().y});
    Show(*selection, IsSelected() && first != end);
}

}
