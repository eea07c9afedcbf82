#include "ui/views/TankPanels.h"
#include "api/IGameControls.h"
#include "base/ScopeExit.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/panels/ClickCatcher.h"
#include "ui/service/UiService.h"
#include "ui/views/ModePanel.h"

namespace game {

using namespace engine;

Ref<TankPanels> TankPanels::AddTo(GameObject& canvas, ServiceContainer& context, std::span<const PanelRow> rows) {
    auto object = New<GameObject>("TankPanels", &canvas.GetTransform());
    object->AddComponent<RectTransform>()->Stretch();
    object->SetActive(false);   // until all is in place
    auto panels = object->AddComponent<TankPanels>();
    panels->SetContext(context);
    panels->rows_ = rows;
    panels->panels_.resize(rows.size());
    panels->BuildPlaces();
    for (auto& row : rows) panels->parts_.push_back(panels->BuildPart(row.place));
    object->SetActive(true);
    return panels;
}

// Places

static Stack& StackOf(const Box& box) { return *box.Object().GetComponent<Stack>(); }

void TankPanels::BuildPlaces() {
    constexpr float Margin = Style::ScreenMargin;
    Box window(GetGameObject());
    auto keep = [this](PanelPlace place, const Box& box) { places_[std::size_t(place)] = &box.Object(); };

    auto scene = window.Part("Scene");
    scene.Rect().Stretch();
    keep(PanelPlace::Scene, scene);

    auto left = window.Column();
    left.Rect().Stretch(Margin, Margin, Margin, Margin);
    StackOf(left).stretchesBreadth = false;
    StackOf(left).alignment = 0;
    auto upper = left.Row({.extent = {.grow = 1}});
    StackOf(upper).stretchesBreadth = true;
    auto actions = upper.Row({.spacing = Style::Small});
    StackOf(actions).stretchesBreadth = false;
    StackOf(actions).alignment = 0;
    keep(PanelPlace::Actions, actions);
    keep(PanelPlace::List, upper.Column({.extent = {.width = Style::SidePanelWidth}}));
    keep(PanelPlace::Hints, left.Column());

    auto right = window.Column();
    right.Rect().SetPivot({1, 0.5f});
    right.Rect().SetAnchors({1, 0}, {1, 1});
    right.Rect().SetSizeDelta({Style::SidePanelWidth, -2 * Margin});
    right.Rect().SetAnchoredPosition({-Margin, 0});
    keep(PanelPlace::Inspector, right);

    auto lower = window.Column({.packing = 1});
    lower.Rect().Stretch(Margin, Margin, Margin, Margin);
    StackOf(lower).stretchesBreadth = false;
    keep(PanelPlace::Tools, lower);
}

Ref<GameObject> TankPanels::BuildPart(PanelPlace place) const {
    Box box(*places_[std::size_t(place)]);
    auto part = place == PanelPlace::Hints ? box.Column() : box.Part("Panel", {.grow = place == PanelPlace::List ? 1.0f : 0.0f});
    if (place == PanelPlace::Scene) part.Rect().Stretch();
    else if (place != PanelPlace::Hints) {
        auto& stack = StackOf(GlassPanel(part.Object(), {}));
        const bool isBar = place == PanelPlace::Actions || place == PanelPlace::Tools;
        stack.fitsContent = false;   // the place does it
        stack.left = stack.right = stack.top = stack.bottom = isBar ? Style::Tight : Style::Medium;
    }
    part.Object().SetActive(false);
    return &part.Object();
}

// Opening and closing

void TankPanels::ForEachSource(const Handler<>& handler, bool subscribes) const {
    auto& ui = Context().Resolve<UiService>();
    const RowObserver observe(handler, subscribes);
    observe(ui.modes->Observable());
    observe(ui.CurrentTarget());
    observe(ui.fish->Selected());
    observe(ui.decorations->Selected());
    observe(ui.lamps->Selected());
    observe(ui.lamps->Kind());
    observe(ui.switches->hidesControlHints);
    observe(ui.screens->IsTankCovered());
}

void TankPanels::OnEnable() {
    ForEachSource(Bind<&TankPanels::OnChanged>(this), true);
    OnChanged();
}

void TankPanels::OnDisable() {
    ForEachSource(Bind<&TankPanels::OnChanged>(this), false);
    for (auto& panel : panels_)
        if (panel && panel->IsShown()) panel->Close();
}

void TankPanels::OnChanged() {
    hasChanged_ = true;
    if (isApplying_) return;   // a panel has changed something: all follow again
    isApplying_ = true;
    ScopeExit done([this] { isApplying_ = false; });
    while (hasChanged_) {
        hasChanged_ = false;
        Apply();
    }
}

void TankPanels::Apply() {
    auto& ui = Context().Resolve<UiService>();
    const bool isTankShown = ui.GetGame() && !ui.screens->IsTankCovered().Value();
    auto isWanted = [&](const PanelRow& row) { return isTankShown && row.modes(ui.modes->Get()) && (!row.condition || row.condition(ui)); };
    // closing first: two panels of one place never hold the same record
    for (std::size_t i = 0; i < rows_.size(); ++i)
        if (panels_[i] && panels_[i]->IsShown() && !isWanted(rows_[i])) panels_[i]->Close();
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        if (!isWanted(rows_[i])) continue;
        if (!panels_[i]) panels_[i] = rows_[i].build(Box(*parts_[i]));
        if (panels_[i]->IsShown()) panels_[i]->Follow();
        else panels_[i]->Open();
    }
    const bool areButtonsHidden = UiModes::IsTransient(ui.modes->Get());
    if (wereButtonsHidden_ && !areButtonsHidden) BeginShielding();
    wereButtonsHidden_ = areButtonsHidden;
}

void TankPanels::BeginShielding() {
    constexpr double Seconds = 0.5;
    EndShielding();
    shieldedUntil_ = World::Current().clock.unscaledTime + Seconds;
    for (std::size_t i = 0; i < rows_.size(); ++i)
        if (FindOpen(i) && rows_[i].place != PanelPlace::Scene) shields_.push_back(ClickCatcher::AddTo(parts_[i]->GetTransform()));
}

void TankPanels::EndShielding() {
    for (auto& shield : shields_) shield->Release();
    shields_.clear();
}

void TankPanels::LateUpdate() {
    if (!shields_.empty() && World::Current().clock.unscaledTime >= shieldedUntil_) EndShielding();
    PlaceHints();
}

// The hints

void TankPanels::PlaceHints() {
    auto& hints = places_[std::size_t(PanelPlace::Hints)]->GetTransform();
    auto& upper = *places_[std::size_t(PanelPlace::Actions)]->GetTransform().Parent();
    auto& left = *upper.Parent();
    Vector2 size;
    for (int i = 0; i < hints.ChildCount(); ++i) {
        auto& panel = hints.GetChild(i).GetGameObject();
        if (!panel.IsActiveSelf()) continue;
        const auto corners = panel.GetComponent<RectTransform>()->GetWorldCorners();
        size = Vector2(corners[2] - corners[0]);
    }
    const auto corner = left.GetGameObject().GetComponent<RectTransform>()->GetWorldCorners()[0];
    const bool isAbove = IsSelectionBehindHints(Vector2(corner), size);
    if (isAbove == areHintsAbove_) return;
    areHintsAbove_ = isAbove;
    hints.SetParent(isAbove ? &upper : &left, false);
    hints.SetSiblingIndex(1);
    for (auto part : {&upper, &left}) Stack::MarkLayoutChanged(part->GetGameObject());
}

bool TankPanels::IsSelectionBehindHints(const Vector2& corner, const Vector2& size) const {
    auto& ui = Context().Resolve<UiService>();
    auto& selected = ui.decorations->Selected().Value();
    if (size.x <= 0 || !selected || !UiModes::Is<ModeRole::Decorations>(ui.modes->Get())) return false;
    const auto spot = Context().Resolve<IGameControls>().FindOnScreen(selected.Get());
    if (!spot) return false;
    const Vector2 nearest(Mathf::Clamp(spot->centre.x, corner.x, corner.x + size.x),
                          Mathf::Clamp(spot->centre.y, corner.y, corner.y + size.y));
    return (spot->centre - nearest).Magnitude() < spot->radius;
}

Ref<ModePanel> TankPanels::FindOpen(std::size_t row) const {
    auto& panel = panels_.at(row);
    return panel && panel->IsShown() ? panel : nullptr;
}

bool TankPanels::IsFree(const RectTransform& window, const Rect& area) const {
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        if (rows_[i].place == PanelPlace::Scene || !FindOpen(i)) continue;
        const auto corners = parts_[i]->GetComponent<RectTransform>()->GetWorldCorners();
        const auto lower = window.ToLocal(Vector2(corners[0])), upper = window.ToLocal(Vector2(corners[2]));
        if (area.Overlaps({lower.x, lower.y, upper.x - lower.x, upper.y - lower.y})) return false;
    }
    return true;
}

}
