#include "ui/lists/GraphicStyleBinding.h"
#include "core/ServiceContainer.h"
#include "engine/ui/layout/AspectRatioFitter.h"

namespace game {

Ref<GraphicStyleBinding> GraphicStyleBinding::AddTo(const Box& at, const Extent& extent) {
    auto place = at.Part("Picture", extent);
    auto binding = place.Add<GraphicStyleBinding>();
    auto part = place.Part("Image");
    part.Add<engine::AspectRatioFitter>();
    binding->image = part.Surface(engine::Color::white, Style::SmallRadius);
    binding->image->raycastTarget = false;
    binding->ShowSprite({});
    return binding;
}

void GraphicStyleBinding::Show(const TypedValue& item, const GraphicStyleCache::Create& create) {
    if (style_ && item == item_) return;
    Release();
    auto& cache = Context().Resolve<GraphicStyleCache>();
    auto style = cache.Acquire(item, create);
    if (!style) return ShowSprite({});
    item_ = item;
    style_ = style;
    cache_ = &cache;
    style->changes.Add(Bind<&GraphicStyleBinding::OnStyleChanged>(this));
    Apply(*style);
}

void GraphicStyleBinding::ShowSprite(const Ref<engine::Sprite>& sprite) {
    Release();
    Apply(GraphicStyle(sprite));
}

void GraphicStyleBinding::Release() {
    if (!style_) return;
    style_->changes.Remove(Bind<&GraphicStyleBinding::OnStyleChanged>(this));
    style_ = nullptr;
    if (auto cache = cache_.Lock()) cache->Release(item_);
}

void GraphicStyleBinding::OnStyleChanged() { Apply(*style_); }

void GraphicStyleBinding::Apply(const GraphicStyle& style) {
    if (!engine::Alive(image)) return;
    auto& part = image->GetGameObject();
    auto hasSprite = engine::Alive(style.sprite);
    part.SetActive(style.isEnabled && (hasSprite || engine::Alive(style.material)));
    if (hasSprite) part.GetComponent<engine::AspectRatioFitter>()->SetRatio(style.sprite->rect.width / style.sprite->rect.height);
    image->SetSprite(style.sprite);
    image->SetMaterial(style.material);
    image->SetColor(style.color);
    part.GetTransform().SetLocalScale({style.scale, style.scale, 1});
}

}
