#pragma once
#include "ui/fields/EditedValue.h"
#include "ui/fields/ValueEditor.h"
#include "ui/screens/tools/BrushButton.h"
#include "ui/service/UiService.h"
#include "ui/views/ModePanel.h"
#include <span>

namespace game {

/// A pair of brushes that the player takes together: one for the left button of the mouse, the opposite one for the right.
template <class Mode> struct BrushSign {
    Mode mode;
    std::string_view captionKey;
    std::string_view hintKey;
    BrushIcons icons;
};

/// A brush bar is a constant of these facts.
template <class Controller, class Mode> struct BrushBarFacts {
    const Ref<Controller> UiService::*controller;
    std::span<const BrushSign<Mode>> brushes;
    std::span<const EditedValue> values;
    /// Returns why neither brush of the pair can be used, or null. The tank may be null.
    Text (*refusal)(const Controller& controller, const ITank* tank, Mode mode, ServiceContainer& context);
    /// Whether the tank knows these brushes at all.
    bool (*isOffered)(Mode mode, const ITank* tank);
    bool canPutDown;   ///< a second click puts the brush down
};

/// Lets the player take a brush, and change its size and strength.
template <class Controller, class Mode> class BrushBar final : public ModePanel {
public:
    using Facts = BrushBarFacts<Controller, Mode>;

    /// The facts must outlive the bar.
    static Ref<ModePanel> Build(const Box& at, const Facts& facts) {
        constexpr float EditorWidth = 176;
        auto bar = at.Object().AddComponent<BrushBar>(facts);
        auto row = at.Row({.spacing = Style::Medium});
        auto buttons = row.Row({.spacing = Style::Tight});
        for (auto& brush : facts.brushes) {
            bar->buttons_.push_back(BrushButton::AddTo(buttons, brush.icons));
            bar->buttons_.back()->view->SetEntry(bar->EntryOf(brush));
        }
        for (std::size_t i = 0; i < facts.values.size(); ++i)
            bar->editors_.push_back(ValueEditor::AddTo(row.Column({.extent = {.width = EditorWidth}})));
        row.Part("Margin", {.width = Style::Tight});
        return bar;
    }
    explicit BrushBar(const Facts& facts) : facts_(facts) {}

protected:
    void Follow() override {
        for (std::size_t i = 0; i < editors_.size(); ++i) editors_[i]->SetHost(HostOf(facts_.values[i], Context(), GetController()));
        Observe([brush = GetController()](const RowObserver& observe) { observe(brush->viewMode); });
        Refresh();
    }
    void Refresh() override {
        auto& mode = GetController()->viewMode;
        if (!facts_.isOffered(mode.Value(), GetTank().Get())) mode.Set(facts_.brushes.front().mode);
        for (auto& button : buttons_) button->Refresh();
    }
    void Release() override {
        for (auto& editor : editors_) editor->SetHost({});
    }

private:
    const Ref<Controller>& GetController() const { return Ui().*facts_.controller; }

    ActionButton EntryOf(const BrushSign<Mode>& brush) {
        return {.icon = brush.icons.tool,
                .caption = LocalizedText::Create(brush.captionKey, Context()),
                .title = [hint = LocalizedText::Create(brush.hintKey, Context())](auto&) { return hint; },
                .isAvailable = [this, &brush](auto&) { return GetTank() && facts_.isOffered(brush.mode, GetTank().Get()); },
                .isActive = [this, &brush] { return GetController()->viewMode.Value() == brush.mode; },
                .invoke = [this, &brush] { Take(brush.mode); }};
    }
    void Take(Mode wanted) {
        auto& mode = GetController()->viewMode;
        if (facts_.canPutDown && mode.Value() == wanted) return mode.Set(Mode::None);
        auto refusal = facts_.refusal(*GetController(), GetTank().Get(), wanted, Context());
        if (refusal) Ui().ShowWarning(NoticeText(refusal, Context()));
        else mode.Set(wanted);
    }

    const Facts& facts_;
    std::vector<Ref<BrushButton>> buttons_;
    std::vector<Ref<ValueEditor>> editors_;
};

}
