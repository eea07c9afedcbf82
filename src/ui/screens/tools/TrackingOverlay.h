#pragma once
#include "api/IGameControls.h"
#include "ui/kit/AnchorPoint.h"
#include "ui/service/UiService.h"
#include "ui/views/ModePanel.h"
#include "ui/views/TankPanels.h"

namespace game {

/// Base of what stands at the selected fish, decoration or lamp, and follows it in every frame. It is hidden while that isn't on the screen.
template <class Controller> class TrackingOverlay : public ModePanel {
public:
    void Update() override {
        ModePanel::Update();
        Place();
    }

protected:
    explicit TrackingOverlay(const Ref<Controller> UiService::*controller) : controller_(controller) {}

    /// What moves. Everything that the overlay shows lies below it.
    Ref<engine::RectTransform> anchor;

    /// Moves and sizes the anchor.
    virtual void PlaceAt(const ScreenSpot& spot) = 0;
    /// Empty while nothing is selected.
    const auto& Selected() const { return (Ui().*controller_)->Selected().Value(); }
    IGameControls& Scene() const { return Context().template Resolve<IGameControls>(); }

    void Follow() override {
        Refresh();
        Place();
    }

    /// Places the anchor above the spot if there is room beside the panels, else below it, else at its side, always within the window.
    /// `extent` is the size of the anchor.
    void PlaceBeside(const ScreenSpot& spot, const engine::Vector2& extent, float minDistance = 0) {
        const auto& window = *anchor->GetTransform().Parent()->GetGameObject().template GetComponent<engine::RectTransform>();
        const auto centre = window.ToLocal(spot.centre);
        const auto rim = window.ToLocal(spot.centre + engine::Vector2(0, spot.radius));
        const float radius = std::max(rim.y - centre.y, minDistance) + Style::Small;
        const engine::Vector2 distance = engine::Vector2(radius, radius) + extent / 2;
        const engine::Vector2 places[] = {{0, distance.y}, {0, -distance.y}, {distance.x, 0}, {-distance.x, 0}};
        const auto panels = anchor->GetGameObject().template GetComponentInParent<TankPanels>(/*includeInactive*/ true);
        auto hasRoom = [&, all = window.GetRect()](const engine::Vector2& place) {
            const auto corner = centre + place - extent / 2;
            const engine::Rect area{corner.x, corner.y, extent.x, extent.y};
            return area.x >= all.x && area.y >= all.y && area.XMax() <= all.XMax() && area.YMax() <= all.YMax() &&
                   panels->IsFree(window, area);
        };
        const auto free = std::ranges::find_if(places, hasRoom);
        const auto place = centre + (free == std::end(places) ? places[0] : *free);
        AnchorPoint{place.x, place.y}.PlaceRect(window.GetTransform(), *anchor, extent);
    }

private:
    void Place() {
        auto& selected = Selected();
        const auto spot = selected ? Scene().FindOnScreen(selected.Get()) : std::nullopt;
        if (anchor->GetGameObject().IsActiveSelf() != spot.has_value()) anchor->GetGameObject().SetActive(spot.has_value());
        if (spot) PlaceAt(*spot);
    }

    const Ref<Controller> UiService::*const controller_;
};

}
