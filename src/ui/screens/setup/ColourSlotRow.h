#pragma once
#include "modules/fish/ColourSlotEntry.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// One colour of a fish: its own, the one that the player lays over it, and how much of that shows.
class ColourSlotRow final : public ContextBehaviour {
public:
    static constexpr float SwatchWidth = 120;

    static Ref<ColourSlotRow> AddTo(const Box& at);

    /// Called after each change by the player.
    std::function<void()> tintChanged, weightChanged;

    /// Shows the entry without reporting a change.
    void SetEntry(const ColourSlotEntry& entry);
    const ColourSlotEntry& GetEntry() const { return entry_; }

private:
    void OnTintClicked();
    void OnWeightMoved(float weight);

    ColourSlotEntry entry_;
    Ref<engine::Image> base_, tint_;
    Ref<HoverView> baseHover_, tintHover_, weightHover_;
    Ref<engine::Slider> weight_;
};

}
