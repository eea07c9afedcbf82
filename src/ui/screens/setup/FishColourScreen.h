#pragma once
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/FishColourRequest.h"
#include "ui/screens/setup/ColourSlotRow.h"
#include "ui/views/RecordPicture.h"

namespace game {

/// Lets the player choose new colours for a fish: one by one, or by stepping through random colourings.
class FishColourScreen final : public ScreenPanel<FishColourRequest> {
public:
    static void Build(engine::GameObject& object);

    void Refresh() override;
    void Update() override;

private:
    using Entries = std::vector<ColourSlotEntry>;
    struct Touched {
        bool tint = false, weight = false;
    };

    void BuildPicture(const Box& column);
    void BuildRows(const Box& column);

    /// Gives the candidate these colours. If that is refused, tells why and shows the former ones again.
    bool Try(const Entries& entries);
    /// Gives it what the rows show, if the player has changed that.
    bool TryPending();
    void ShowCandidate();
    /// The original colouring is number 0.
    void ShowColouring(std::int32_t number);

    void OnPrevious() { ShowColouring(colouring_ - 1); }
    void OnNext() { ShowColouring(colouring_ + 1); }
    void OnRevert() { ShowColouring(0); }
    void OnClose() { RequestClose(); }
    void OnTouched();
    void OnConfirmed();

    Ref<TextLabel> title_;
    Ref<engine::Button> closeButton_;
    Ref<RecordPicture> picture_;
    std::array<Ref<TextLabel>, 3> headings_;
    std::array<Ref<ColourSlotRow>, ColourSlotEntry::MaxCount> rows_;
    Ref<TextLabel> price_;
    Ref<TextButton> revertButton_, confirmButton_;

    Entries original_;
    std::array<Touched, ColourSlotEntry::MaxCount> touched_;
    std::int32_t firstSeed_ = 0, colouring_ = 0;
    std::optional<double> touchedAt_;   ///< when the player has last changed a row, until the candidate has those colours
};

}
