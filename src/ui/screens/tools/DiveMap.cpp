#include "ui/screens/tools/DiveMap.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/service/UiService.h"
#include "ui/views/Stroke.h"

namespace game {

using namespace engine;

namespace {

/// As wide as it is high, like the sites.
constexpr float MapSize = 124;
constexpr float ArrowSize = 22;
constexpr float ThingSize = 10;

/// Points upwards, so that its rotation is the diver's heading.
class DiverArrow final : public Graphic {
public:
    void OnPopulateMesh(UiMesh& mesh) override {
        const auto area = GetRectTransform().GetRect();
        const auto centre = area.Center();
        auto at = [&](float x, float y) { return centre + Vector2(x * area.width, y * area.height); };
        const Vector2 outline[] = {at(0, 0.45f), at(0.32f, -0.4f), at(0, -0.2f), at(-0.32f, -0.4f), at(0, 0.45f), at(0.32f, -0.4f)};
        AddStroke(mesh, outline, 6, Style::Shade);
        AddStroke(mesh, outline, 3, GetColor());
    }
};

void SetPlace(RectTransform& rect, const Vector2& place) {
    rect.SetAnchors(place, place);
    rect.SetAnchoredPosition({});
}

}

Ref<DiveMapView> DiveMapView::AddTo(const Box& at) {
    auto map = at.Part("Map", {MapSize, MapSize});
    map.Surface(Style::Field, Style::CardRadius)->look.border = Style::Edge;
    auto view = map.Add<DiveMapView>();
    auto ground = map.Part("Ground");
    ground.Rect().Stretch(1, 1, 1, 1);
    view->ground_ = ground.Add<RawImage>();
    view->ground_->radius = Style::CardRadius - 1;
    view->ground_->raycastTarget = false;
    auto water = map.Part("Water");   // where the arrow's middle can be, so that all of it stays on the map
    constexpr float Inset = ArrowSize / 2;
    water.Rect().Stretch(Inset, Inset, Inset, Inset);
    auto diver = water.Part("Diver");
    diver.Rect().SetSizeDelta({ArrowSize, ArrowSize});
    auto arrow = diver.Add<DiverArrow>();
    arrow->SetColor(Style::Accent);
    arrow->raycastTarget = false;
    view->diver_ = &diver.Rect();
    return view;
}

void DiveMapView::Update() {
    if (!(shown_ == Context().Resolve<UiService>().dives->panel.map.Value())) Show();
}

void DiveMapView::Show() {
    shown_ = Context().Resolve<UiService>().dives->panel.map.Value();
    ground_->SetTexture(shown_.ground);
    SetPlace(*diver_, shown_.diver);
    diver_->GetTransform().SetLocalEulerAngles({0, 0, -shown_.heading});
    ShowThings(shown_.scannable);
}

void DiveMapView::ShowThings(const std::vector<Vector2>& places) {
    while (things_.size() < places.size()) {
        auto thing = Box(diver_->GetTransform().Parent()->GetGameObject()).Part("Thing");
        thing.Surface(Style::Warning, ThingSize / 2)->raycastTarget = false;
        thing.Rect().SetSizeDelta({ThingSize, ThingSize});
        things_.push_back(&thing.Rect());
    }
    for (std::size_t i = 0; i < things_.size(); ++i) {
        things_[i]->GetGameObject().SetActive(i < places.size());
        if (i < places.size()) SetPlace(*things_[i], places[i]);
    }
}

}
