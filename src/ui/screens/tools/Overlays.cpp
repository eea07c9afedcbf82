#include "ui/screens/tools/Overlays.h"
#include "api/IGameState.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/input/KeyboardInput.h"
#include "ui/screens/tools/CornerFrame.h"
#include "ui/screens/tools/ScenePointer.h"
#include "ui/screens/tools/TrackingOverlay.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

namespace {

constexpr float ToolsHeight = Style::ControlHeight + 2 * Style::Tight;

/// A small panel of buttons, as wide as they need.
Box AddTools(const Box& at, int count) {
    const float width = float(count) * (Style::ControlHeight + Style::Tight) + Style::Tight;
    auto tools = at.Row({.spacing = Style::Tight, .padding = Style::Tight, .extent = {width, ToolsHeight}});
    tools.Surface(Style::DeepGlass, Style::ControlRadius + Style::Tight);
    return tools;
}

// Fish

class FishOverlay final : public TrackingOverlay<FishController> {
public:
    static Ref<ModePanel> Build(const Box& at) {
        auto overlay = at.Add<FishOverlay>();
        auto frame = at.Part("Frame");
        auto corners = frame.Add<CornerFrame>();
        corners->SetColor(Style::Accent);
        corners->raycastTarget = false;
        overlay->anchor = &frame.Rect();
        return overlay;
    }
    FishOverlay() : TrackingOverlay(&UiService::fish) {}

protected:
    void PlaceAt(const ScreenSpot& spot) override {
        constexpr float Smallest = 48, Step = 16;   // a swimming fish doesn't change the frame in each picture
        const auto& window = *GetGameObject().GetComponent<RectTransform>();
        const auto centre = window.ToLocal(spot.centre);
        const float radius = window.ToLocal(spot.centre + Vector2(spot.radius, 0)).x - centre.x;
        const float size = std::max(Smallest, std::ceil(2.2f * radius / Step) * Step);
        if (anchor->SizeDelta().x != size) anchor->SetSizeDelta({size, size});
        anchor->GetTransform().SetLocalPosition(Vector3(centre));
    }
};

// Dives

class SightRing final : public Graphic {
public:
    /// From 0 to 1.
    float progress = 0;

    void OnPopulateMesh(UiMesh& mesh) override {
        AddArc(mesh, 1, 2, GetColor());
        if (progress > 0) AddArc(mesh, progress, 5, Style::Accent);
    }

private:
    void AddArc(UiMesh& mesh, float share, float width, const Color& colour) const {
        constexpr int Steps = 48;
        const auto area = GetRectTransform().GetRect();
        std::vector<Vector2> points;
        for (int i = 0; i <= Steps; ++i) {
            const float angle = float(i) / Steps * share * 2 * Mathf::PI;
            points.push_back(area.Center() + Vector2(std::sin(angle), std::cos(angle)) * (area.width / 2));
        }
        AddStroke(mesh, points, width, colour);
    }
};

class DiverSight final : public ModePanel {
public:
    static Ref<ModePanel> Build(const Box& at) {
        constexpr float Size = 44;
        auto sight = at.Add<DiverSight>();
        auto ring = at.Part("Ring");
        ring.Rect().SetSizeDelta({Size, Size});
        sight->ring_ = ring.Add<SightRing>();
        sight->ring_->raycastTarget = false;
        return sight;
    }

protected:
    void Follow() override {
        Observe([dives = Ui().dives](const RowObserver& observe) {
            observe(dives->panel.species);
            observe(dives->panel.progress);
            observe(dives->panel.isInReach);
        });
        Refresh();
    }
    void Refresh() override {
        auto& panel = Ui().dives->panel;
        ring_->progress = panel.progress.Value();
        ring_->SetColor(panel.species.Value() && panel.isInReach.Value() ? Style::Accent : Style::Selection);
        ring_->SetDirty();
    }

private:
    Ref<SightRing> ring_;
};

// Decorations

/// The two ways of the gizmo, and the captions of their buttons.
struct GizmoChoice {
    GizmoOption option;
    std::string_view captionKey;
    Icon icon;
};
constexpr GizmoChoice GizmoChoices[] = {{GizmoOption::Move, "Decoration.Move", Icon::Move},
                                        {GizmoOption::Turn, "Decoration.Turn", Icon::Rotate}};

class DecorationOverlay final : public TrackingOverlay<DecorationController> {
public:
    static Ref<ModePanel> Build(const Box& at) {
        auto overlay = at.Add<DecorationOverlay>();
        auto tools = AddTools(at, std::size(GizmoChoices));
        for (auto& choice : GizmoChoices) {
            overlay->buttons_.push_back(ActionButtonView::AddTo(tools, ActionButtonLook::Icon));
            overlay->buttons_.back()->SetEntry(overlay->EntryOf(choice));
        }
        overlay->anchor = &tools.Rect();
        return overlay;
    }
    DecorationOverlay() : TrackingOverlay(&UiService::decorations) {}

    void Update() override {
        TrackingOverlay::Update();
        // what was just added can be moved and turned once its model has been made, which nothing announces
        if (CountOffered() != shownOffers_) Refresh();
    }

protected:
    void Follow() override {
        Observe([view = Ui().switches, selected = Selected()](const RowObserver& observe) {
            observe(view->gizmo.Observable());
            if (selected) observe(selected->Flag());
        });
        TrackingOverlay::Follow();
    }
    void Refresh() override {
        shownOffers_ = CountOffered();
        OfferPossibleChoice();
        for (auto& button : buttons_) button->Refresh();
    }
    void PlaceAt(const ScreenSpot& spot) override {
        constexpr float GizmoReach = 110;
        PlaceBeside(spot, anchor->SizeDelta(), GizmoReach);
    }

private:
    bool IsOffered(GizmoOption option) const { return KeyboardInput::IsOffered(option, Selected().Get()); }

    std::ptrdiff_t CountOffered() const {
        return std::ranges::count_if(GizmoChoices, [this](auto& choice) { return IsOffered(choice.option); });
    }

    /// What the gizmo can't do with this decoration gives way to what it can.
    void OfferPossibleChoice() const {
        auto& gizmo = Ui().switches->gizmo;
        if (!Selected() || IsOffered(gizmo.Get())) return;
        auto possible = std::ranges::find_if(GizmoChoices, [&](auto& choice) { return IsOffered(choice.option); });
        const auto wanted = possible == std::end(GizmoChoices) ? GizmoOption::Off : possible->option;
        if (gizmo.Get() != wanted) gizmo.TrySet(wanted, GetGame().Get());
    }

    ActionButton EntryOf(const GizmoChoice& choice) {
        return {.icon = choice.icon,
                .caption = LocalizedText::Create(choice.captionKey, Context()),
                .isAvailable = [this, &choice](auto&) { return IsOffered(choice.option); },
                .isActive = [this, &choice] { return Ui().switches->gizmo.Get() == choice.option; },
                .invoke = [this, &choice] { Ui().switches->gizmo.TrySet(choice.option, GetGame().Get()); }};
    }

    std::vector<Ref<ActionButtonView>> buttons_;
    std::ptrdiff_t shownOffers_ = 0;
};

// Lamps

/// Moves the selected lamp over the water while the player drags it.
class LampHandle final : public PointerHandlerView {
protected:
    bool CanDrag(PointerButton button) const override {
        auto& lamp = Selected();
        return button == PointerButton::Left && lamp && lamp->Flag().Value() != ItemState::Locked;
    }
    void OnDragBegan(const PointerPlace& place) override {
        lamp_ = Selected();
        auto spot = Scene().FindOnScreen(Selected().Get());
        offset_ = spot ? spot->centre - place.pointer : Vector2();
    }
    void OnDragMoved(const PointerPlace& place) override {
        auto lamp = lamp_.Lock();
        if (lamp && lamp == Selected()) Scene().MoveLampTo(*lamp, place.pointer + offset_);
    }
    void OnDragEnded(const PointerPlace&) override {
        auto lamp = lamp_.Lock();
        auto game = lamp && lamp == Selected() ? lamp->Owner() : nullptr;
        if (game) game->GetTally().OnLampDragged(lamp.Get());
    }
    void OnClicked(const PointerPlace&) override {}

private:
    const Ref<Lamp>& Selected() const { return Context().Resolve<UiService>().lamps->Selected().Value(); }
    IGameControls& Scene() const { return Context().Resolve<IGameControls>(); }

    WeakRef<Lamp> lamp_;
    Vector2 offset_;   ///< from the pointer to the lamp
};

class LampOverlay final : public TrackingOverlay<LampController> {
public:
    static Ref<ModePanel> Build(const Box& at) {
        auto overlay = at.Add<LampOverlay>();
        auto tools = AddTools(at, 1);
        auto button = tools.IconAction(Icon::Move);
        button->GetGameObject().AddComponent<LampHandle>()->hoverText = LocalizedText::Create("Light.MoveLamp", overlay->Context());
        overlay->anchor = &tools.Rect();
        return overlay;
    }
    LampOverlay() : TrackingOverlay(&UiService::lamps) {}

protected:
    void PlaceAt(const ScreenSpot& spot) override { PlaceBeside(spot, anchor->SizeDelta()); }
};

}

Ref<ModePanel> Overlays::BuildScenePointer(const Box& at) { return ScenePointer::Build(at); }
Ref<ModePanel> Overlays::BuildFishOverlay(const Box& at) { return FishOverlay::Build(at); }
Ref<ModePanel> Overlays::BuildDiverSight(const Box& at) { return DiverSight::Build(at); }
Ref<ModePanel> Overlays::BuildDecorationOverlay(const Box& at) { return DecorationOverlay::Build(at); }
Ref<ModePanel> Overlays::BuildLampOverlay(const Box& at) { return LampOverlay::Build(at); }

}
