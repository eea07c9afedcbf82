#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// What a text field begins with.
struct LabeledInputData {
    Text label;
    Text text{};
    Text placeholder{};                                     ///< shown while the field is empty
    std::function<void(engine::InputField&)> configure{};   ///< for limits and the like; may be empty
};

/// A text field with a caption, for free texts.
class LabeledInputView final : public HoverView {
public:
    // Parts of the prefab. The label may be missing.
    Ref<TextLabel> label;
    Ref<engine::InputField> field;

    static Ref<LabeledInputView> AddTo(const Box& box);
    void Bind(const LabeledInputData& data);

    const std::string& GetText() const { return field->GetText(); }
    /// Notifies nobody.
    void SetText(std::string text) { field->SetText(std::move(text)); }
    /// Is called with the text each time that the player has finished typing. Replaces the former handler.
    void SetEndEditHandler(const Handler<const std::string&>& handler);

private:
    std::optional<Handler<const std::string&>> endEdit_;
};

}
