#pragma once
#include "base/Event.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/text/TextGraphic.h"
#include "engine/ui/widgets/Selectable.h"

namespace engine {

/// One line of text to type. A double click selects a word, Control and A everything; Control with C, X and V use the clipboard;
/// Home and End go to the ends. Return, Tab and a press elsewhere end the edit, Escape ends it with the text that was there before.
class InputField :
    public Selectable,
    public IPointerClickHandler,
    public IDragHandler,
    public ITypingHandler,
    public IUpdateSelectedHandler {
public:
    game::Event<const std::string&> onValueChanged;   ///< with each change that the user makes
    game::Event<const std::string&> onEndEdit;

    // Parts of the prefab. All lie in one `RectMask`: the texts fill it, caret and selection are anchored to its left edge, their pivot too.
    Ref<TextGraphic> textComponent;
    Ref<TextGraphic> placeholder;   ///< visible while the field is empty; may be missing
    Ref<Image> caret;
    Ref<Image> selection;   ///< its colour is the selection's colour

    /// In UTF-16 units; 0: unlimited. What exceeds it isn't typed.
    int characterLimit = 0;
    /// The press that selects the field also selects its whole text, so that typing replaces it. For names.
    bool selectsAllAtFirst = false;

    const std::string& GetText() const { return text_; }
    /// Notifies nobody. Line breaks become spaces.
    void SetText(std::string text);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& /*event*/) override {}   // an ancestor that handles clicks gets none
    bool DragsAtOnce() const override { return true; }
    void OnDrag(const PointerEvent& event) override;
    void OnEnable() override;
    void Start() override { ShowText(); }
    void OnSelect() override;
    void OnDeselect() override;
    void OnUpdateSelected() override;
    void OnText(std::string_view text) override;
    void OnKey(const KeyEvent& event) override;

private:
    /// Its first byte and its end.
    std::pair<int, int> Selection() const { return std::minmax(anchor_, caretByte_); }
    int ByteAt(const Vector2& screenPoint) const;
    /// A letter that was pressed with Control.
    void OnShortcut(KeyCode key);
    /// Puts the text in the place of the selection.
    void Replace(std::string_view text);
    void MoveCaret(int byte, bool keepAnchor);
    /// Shows text, caret and selection, and scrolls to the caret.
    void ShowText();

    std::string text_;
    std::string textBeforeEdit_;
    int anchor_ = 0;   ///< the selection's other end, in bytes
    int caretByte_ = 0;
    bool isNewlySelected_ = false;   ///< until the end of the frame
    bool keepsSelection_ = false;    ///< while the press that selected a word or everything has not moved far
    float scroll_ = 0;               ///< units by which the text is shifted to keep the caret in view
    double blinkStart_ = 0;
};

}
