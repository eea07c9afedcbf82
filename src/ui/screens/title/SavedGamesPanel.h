#pragma once
#include "ui/panels/PanelView.h"
#include "ui/screens/title/SaveSlotRow.h"

namespace game {

/// The list of saved games in the title menu. One of them is chosen.
class SavedGamesPanel final : public PanelView {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<engine::Button> backButton;
    Ref<engine::ScrollRect> list;
    std::vector<Ref<SaveSlotRow>> rows;   ///< one for each slot

    static Ref<SavedGamesPanel> AddTo(const Box& screen);
    /// Shows a row for each slot. The chosen game stays chosen; if there is none, it is the current one, or the first.
    void SetRows(const std::vector<SaveSlotRowData>& data);
    void LateUpdate() override;

protected:
    Ref<ViewTransition> CreateTransition() override;

private:
    void Choose(SaveSlotRow& chosen);
};

}
