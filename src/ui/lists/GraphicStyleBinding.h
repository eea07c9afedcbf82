#pragma once
#include "core/ContextBehaviour.h"
#include "ui/kit/Box.h"
#include "ui/lists/GraphicStyleCache.h"

namespace game {

/// Shows the shared style of one item after another on an image, as large as its place allows:
///
///     cell.picture->Show(species->GetIdentity(), [&] { return New<GraphicStyle>(pictures.GetDesignThumbnail(…), …); });
class GraphicStyleBinding final : public ContextBehaviour {
public:
    static Ref<GraphicStyleBinding> AddTo(const Box& at, const Extent& extent);

    Ref<engine::Image> image;

    /// Follows the item's style. Does nothing when it is shown already, or else `create` is called unless another cell shows the item.
    void Show(const TypedValue& item, const GraphicStyleCache::Create& create);
    /// Shows a sprite without owning it. It may be empty.
    void ShowSprite(const Ref<engine::Sprite>& sprite);

    void OnDestroy() override { Release(); }

private:
    void Release();
    void OnStyleChanged();
    void Apply(const GraphicStyle& style);

    TypedValue item_;
    Ref<GraphicStyle> style_;
    WeakRef<GraphicStyleCache> cache_;
};

}
