#include "ui/views/ThresholdIconView.h"

namespace game {

Ref<ThresholdIconView> ThresholdIconView::AddTo(const Box& at, const Levels& levels) {
    auto icon = at.Symbol(levels[0].icon, levels[0].color);
    auto view = icon->GetGameObject().AddComponent<ThresholdIconView>();
    view->levels_ = levels;
    view->icon_ = icon;
    return view;
}

const ThresholdIconView::Level& ThresholdIconView::SetValue(float value) {
    auto level = levels_.size() - 1;
    while (level > 0 && !(value >= levels_[level].from)) --level;
    icon_->SetText(TextOf(levels_[level].icon));
    icon_->SetColor(levels_[level].color);
    return levels_[level];
}

}
