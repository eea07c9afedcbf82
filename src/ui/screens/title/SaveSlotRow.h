#pragma once
#include "state/slots/SlotSurvey.h"
#include "ui/fields/NameFieldEditor.h"

namespace game {

/// What the row of a save slot shows, and does. Only a game that can be loaded has a name, and can be played and copied.
struct SaveSlotRowData {
    SaveSlot slot = SaveSlot::Main;
    SlotState state = SlotState::Empty;
    Text facts;   ///< why the game can't be loaded, if it can't
    bool hasFreeSlot = false;
    bool isCurrent = false;   ///< the game that is played, or was saved last
    bool isRunning = false;   ///< it can't be deleted
};

/// A saved game in the title menu. The chosen one opens: it can be renamed, played, copied and deleted. One that can't be loaded can
/// only be deleted, and an empty slot is hidden.
class SaveSlotRow final : public HoverView {
public:
    // Parts of the prefab
    Ref<engine::Button> button;
    Ref<TextLabel> nameLabel;
    Ref<NameFieldEditor> nameEditor;
    Ref<TextLabel> noteLabel;
    Ref<TextLabel> factsLabel;
    Ref<engine::Button> deleteProblemButton;
    Ref<engine::GameObject> actions;
    Ref<TextButton> playButton, copyButton, deleteButton;
    Ref<HoverView> deleteHint;

    /// What the player wants. The owner sets them.
    std::function<void(SaveSlotRow&)> chosen;
    std::function<void(SaveSlot)> play, copy, remove;

    static Ref<SaveSlotRow> AddTo(const Box& list);
    void SetData(const SaveSlotRowData& data);
    const SaveSlotRowData& GetData() const { return data_; }
    void SetChosen(bool isChosen);
    bool IsChosen() const { return isChosen_; }

    Text GetHoverText() const override;

private:
    void Refresh();
    void OnClick();
    void OnPlay() { play(data_.slot); }
    void OnCopy() { copy(data_.slot); }
    void OnDelete() { remove(data_.slot); }

    SaveSlotRowData data_;
    bool isChosen_ = false;
};

}
