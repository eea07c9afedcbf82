#include "ui/lists/GraphicStyleCache.h"
#include "engine/scene/World.h"
#include <algorithm>

namespace game {

Ref<GraphicStyle> GraphicStyleCache::Acquire(const TypedValue& item, const Create& create) {
    auto found = entries_.find(item);
    if (found == entries_.end()) {
        auto style = create ? create() : nullptr;
        if (!style) return {};
        found = entries_.emplace(item, Entry{style}).first;
    }
    if (found->second.useCount++ == 0) std::erase(idle_, item);
    return found->second.style;
}

void GraphicStyleCache::Release(const TypedValue& item) {
    auto found = entries_.find(item);
    if (found == entries_.end() || found->second.useCount == 0 || --found->second.useCount > 0) return;
    if (found->second.style->HasVisibleContent()) return Evict(item);
    Trim();
    if (Count() > LimitFor(level_)) return Evict(item);
    idle_.push_back(item);
}

void GraphicStyleCache::Tidy() {
    Trim();
    for (auto i = idle_.size(); i-- > 0;)
        if (entries_.at(idle_[i]).style->HasVisibleContent()) Evict(TypedValue(idle_[i]));
}

void GraphicStyleCache::Trim() {
    while (Count() > LimitFor(level_) && !idle_.empty()) Evict(TypedValue(idle_.front()));
}

void GraphicStyleCache::Evict(const TypedValue& item) {
    auto entry = entries_.extract(item);
    std::erase(idle_, entry.key());
    Dispose(*entry.mapped().style);
}

void GraphicStyleCache::Dispose(const GraphicStyle& style) {
    if (style.release && !engine::World::Current().application.isQuitting) style.release();
}

}
