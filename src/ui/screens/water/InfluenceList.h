#pragma once
#include "ui/lists/SortedList.h"
#include "ui/screens/water/Influences.h"

namespace game {

class InfluenceCell final : public ListCell {
public:
    Ref<TextLabel> amount;
};

/// What changes a value of the water, or what depends on it. All these lists have one order, whose headers are above those with amounts.
class InfluenceList final : public ContextBehaviour {
public:
    static Ref<InfluenceList> AddTo(const Box& at, bool hasAmounts);

    /// Called when the player clicks an item.
    std::function<void(const QuantityKey& key)> chosen;

    /// Replaces all items. The list scrolls to the top, or to the items that were visible.
    void Show(const Text& heading, InfluenceItems items, bool keepsPlace = false);
    const InfluenceItems& Items() const { return list_->list->Items(); }

private:
    void Sort(InfluenceItems& items, SortCode code) const;

    Ref<TextLabel> heading_;
    Ref<SortedList<Ref<Influence>, InfluenceCell>> list_;
    bool isFollowing_ = false;
};

}
