#include "ui/panels/SwitchedContent.h"

namespace game {

void SwitchedContent::Show(engine::GameObject& place, const std::function<void(const Box& at)>& build) {
    if (engine::Alive(shown_)) engine::Object::Destroy(shown_);
    auto content = Box(place).Column({.spacing = Style::Small});
    shown_ = &content.Object();
    shown_->SetActive(false);
    build(content);
    shown_->SetActive(true);
}

}
