/*
 * Builds a column of caption and text field, fills it from the given data, and keeps one handler
 * for the end of typing.
 */
#include "ui/fields/LabeledInputView.h"
#include "ui/fields/ControlHook.h"

namespace game {

Ref<LabeledInputView> LabeledInputView::AddTo(const Box& box) {
    auto column = box.Column({.spacing = Style::Tight});
    auto view = column.Add<LabeledInputView>();
    view->label = column.Label(TextLook::Caption);
    view->field = column.Field({});
    ControlHook::AddTo(*view->field);
    return view;
}

void LabeledInputView::Bind(const LabeledInputData& data) {
    auto stringOf = [](const Text& text) { return text ? text->GetString() : std::string(); };
    if (engine::Alive(label)) label->Show(data.label);
    // Runs before the text is set, so that the field's limits are already in place.
    if (data.configure) data.configure(*field);
    field->SetText(stringOf(data.text));
    if (engine::Alive(field->placeholder)) field->placeholder->SetText(stringOf(data.placeholder));
}

void LabeledInputView::SetEndEditHandler(const Handler<const std::string&>& handler) {
    // The stored copy is needed to remove the former handler; otherwise both would be called.
    if (endEdit_) field->onEndEdit.Remove(*endEdit_);
    endEdit_ = handler;
    field->onEndEdit.Add(handler);
}

}
