#pragma once
#include "core/values/TypedValue.h"
#include "ui/lists/GraphicStyle.h"
#include <unordered_map>
#include <vector>

namespace game {

/// Shares the styles of items between the cells that show them. A visible style is released with its last cell. Invisible ones, which only
/// keep a place for a picture, wait for their next use.
class GraphicStyleCache final : public virtual Shared {
public:
    using Create = std::function<Ref<GraphicStyle>()>;

    /// The level is a setting: 0 keeps the fewest styles.
    explicit GraphicStyleCache(int level = 0) : level_(level) {}

    static int LimitFor(int level) { return level == 1 ? 50 : level == 2 ? 100 : 20; }
    void SetLevel(int level) { level_ = level; }

    /// Returns the item's style, which `create` makes on first use. Release it once for each call. Returns null if `create` does.
    Ref<GraphicStyle> Acquire(const TypedValue& item, const Create& create);
    void Release(const TypedValue& item);

    /// Drops waiting styles beyond the limit, the oldest first, and those that have become visible. To be called now and then.
    void Tidy();
    int Count() const { return int(entries_.size()); }

private:
    struct Entry {
        Ref<GraphicStyle> style;
        int useCount = 0;
    };
    void Trim();
    void Evict(const TypedValue& item);
    static void Dispose(const GraphicStyle& style);

    int level_;
    std::unordered_map<TypedValue, Entry> entries_;
    std::vector<TypedValue> idle_;   ///< the oldest first
};

}
