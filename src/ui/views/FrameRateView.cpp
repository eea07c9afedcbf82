#include "ui/views/FrameRateView.h"
#include "engine/math/Mathf.h"
#include "engine/scene/Time.h"
#include "settings/options/IOptionsService.h"
#include "text/measures/MeasureMessages.h"

namespace game {

Ref<FrameRateView> FrameRateView::AddTo(engine::GameObject& parent) {
    auto strip = Box(parent).Row({.packing = 0.5f});
    strip.Rect().SetPivot({0.5f, 1});
    strip.Rect().SetAnchors({0, 1}, {1, 1});
    strip.Rect().SetSizeDelta({0, Style::ControlHeight});
    strip.Rect().SetAnchoredPosition({});
    auto shade = strip.Row({.padding = Style::Tight});
    shade.Surface(Style::Shade, Style::SmallRadius)->raycastTarget = false;
    auto label = shade.Label(TextLook::Caption);
    label->SetColor(Style::Ink);

    auto view = strip.Add<FrameRateView>();
    view->shade = &shade.Object();
    view->label = label;
    view->Show(0);
    return view;
}

void FrameRateView::OnEnable() { meter_ = RateMeter(Interval); }

void FrameRateView::Update() {
    auto isShown = Context().Resolve<IOptionsService>().IsOn(OptionKind::ShowFrameRate);
    shade->SetActive(isShown);
    if (!isShown) return;
    meter_.Tick(engine::Time::UnscaledDeltaTime());
    auto rate = engine::Mathf::Clamp(meter_.Rate(), 0, 999);
    if (rate != shown_) Show(rate);
}

void FrameRateView::Show(float rate) {
    shown_ = rate;
    label->Show(FrameRateText(rate, Context()));
}

}
