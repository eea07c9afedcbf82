#pragma once
#include "support/PrefabTest.h"
#include "ui/fields/ValueEditor.h"

namespace game {

/// A value editor with all its parts on a panel, used as a player does. `Screens` is the fixture with the canvas and the services.
template <class Screens> struct EditorHand : Screens {
    EditorHand() {
        auto panel = DialogPanel(this->AddScreen(), {.width = 500});
        panel.template Add<HoverView>()->SetContext(this->services);
        editor = ValueEditor::AddTo(panel, {.hasField = true, .hasApply = true, .hasLimits = true});
    }
    /// Presses the slider in its middle, and drags it to a share of its length.
    void DragTo(float share) {
        this->MoveTo(editor->slider->GetGameObject());
        engine::InterfaceTest::Press();
        const auto area = this->AreaOf(*editor->slider);
        for (float part : {0.5f, (0.5f + share) / 2, share}) this->MoveTo({area.x + area.width * part, area.Center().y});
    }
    void TypeValue(std::string_view text) {
        this->Click(editor->field->GetGameObject());
        this->Type(engine::KeyCode::A, {engine::KeyCode::LeftControl});
        this->Type(text);
        this->Type(engine::KeyCode::Return);
    }
    bool CanApply() const { return editor->applyButton->GetGameObject().IsActiveSelf(); }
    /// Clicks the button if there is one.
    void Apply() {
        if (CanApply()) this->Click(editor->applyButton->GetGameObject());
    }

    Ref<ValueEditor> editor;
};

}
