#include "ui/views/FrameRateView.h"
#include "engine/math/Mathf.h"
#include "engine/scene/Time.h"
#include "settings/options/IOptionsService.h"
#include "text/measures/MeasureMessages.h"

namespace game {

Ref<FrameRateView> FrameRateView::AddTo(const Box& at) {
    auto part = at.Row();
    auto label = part.Label(TextLook::Caption);
    return part.Object().AddComponent<FrameRateView>(label);
}

void FrameRateView::OnEnable() {
    meter_ = RateMeter(Interval);
    Show(0);
}

void FrameRateView::Update() {
    auto isShown = Context().Resolve<IOptionsService>().IsOn(OptionKind::ShowFrameRate);
    label_->GetGameObject().SetActive(isShown);
    if (!isShown) return;
    meter_.Tick(engine::Time::UnscaledDeltaTime());
    auto rate = engine::Mathf::Clamp(meter_.Rate(), 0, 999);
    if (rate != shown_) Show(rate);
}

void FrameRateView::Show(float rate) {
    shown_ = rate;
    label_->Show(FrameRateText(rate, Context()));
}

}
