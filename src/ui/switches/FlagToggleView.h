#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"
#include "ui/panels/StateLook.h"
#include "ui/switches/IFlagSource.h"

namespace game {

/// A row with a name and a toggle that follows its source. The toggle never changes the source itself: it asks, keeps the player's choice
/// until the answer comes, and then shows what the source says.
///
///     panel->pause = FlagToggleView::AddTo(column);
///     panel->pause->SetSource(New<FlagSource<ViewSwitches, ModeSwitch>>(context, PauseSwitch, switches, modes));
class FlagToggleView final : public HoverView {
public:
    // Parts of the prefab. The label may be missing.
    Ref<engine::Toggle> toggle;
    Ref<TextLabel> label;
    StateLook look;

    static Ref<FlagToggleView> AddTo(const Box& box);

    /// Follows another source, or none. Then the toggle is off, and stays off.
    void SetSource(const Ref<IFlagSource>& source);
    const Ref<IFlagSource>& GetSource() const { return source_; }
    /// Whether the player may use the toggle at all.
    void SetAvailable(bool isAvailable);

    Text GetHoverText() const override;
    void OnDestroy() override;

private:
    void OnToggled(bool on);
    void OnSourceChanged() { ShowState(); }
    void OnAnswer(int request);
    void ShowState();

    Ref<IFlagSource> source_;
    std::vector<int> open_;   ///< pending requests to the current source
    int request_ = 0;
};

}
