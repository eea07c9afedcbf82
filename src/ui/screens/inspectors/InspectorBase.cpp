#include "core/texts/LocalizedText.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/screens/inspectors/InspectorPanel.h"

namespace game {

using namespace engine;

const Box& InspectorBase::Grid::Next(bool sharesRow) {
    if (!sharesRow) {
        row_.reset();
        return panel_;
    }
    if (!row_ || count_ % 2 == 0) {
        row_ = panel_.Row({.spacing = Style::Small});
        owner_.pairs_.emplace_back(&row_->Object());
        row_->Object().GetComponent<Stack>()->alignment = 0;   // names of one and of two lines
        count_ = 0;
    }
    ++count_;
    return *row_;
}

void InspectorBase::HideEmptyRows() const {
    for (auto& row : pairs_) {
        auto& parts = row->GetTransform();
        bool isEmpty = true;
        for (int i = 0; i < parts.ChildCount(); ++i)
            if (parts.GetChild(i).GetGameObject().IsActiveSelf()) isEmpty = false;
        row->SetActive(!isEmpty);
    }
}

Text InspectorBase::TextOf(std::string_view key) const { return LocalizedText::Create(key, Context()); }

Text InspectorBase::HintOf(std::string_view hintKey, const Refusal& refusal) const { return TextOf(HintKeyOf(hintKey, refusal)); }

void InspectorBase::ShowAction(ActionButtonView& button, ActionButton entry, std::string_view hintKey, const Refusal& refusal) const {
    entry.title = [hint = HintOf(hintKey, refusal)](auto&) { return hint; };
    entry.isAvailable = [isOff = refusal.has_value()](auto&) { return !isOff; };
    button.SetEntry(std::move(entry));
}

void InspectorBase::OpenColourPicker(Color32 colour, const ColourMapping& rules, std::function<void(Color32)> chosen) const {
    auto request = New<ColourPickerRequest>(Context());
    request->startColour = colour;
    request->rules = {.normalize = [rules](Color32 wanted) { return rules.Map(wanted); },
                      .isAllowed = [rules](Color32 wanted) { return rules.Accepts(wanted); }};
    switch (rules.GetMode()) {
        case ColourMapping::Mode::Hue: request->rules.lock = ColourLock::Hue; break;
        case ColourMapping::Mode::Saturation: request->rules.lock = ColourLock::Saturation; break;
        case ColourMapping::Mode::Brightness: request->rules.lock = ColourLock::Brightness; break;
        case ColourMapping::Mode::FixedColour: request->rules.lock = ColourLock::All; break;
        case ColourMapping::Mode::Default:
        case ColourMapping::Mode::Identity: break;
    }
    request->chosen = std::move(chosen);
    Ui().screens->Open(request);
}

}
