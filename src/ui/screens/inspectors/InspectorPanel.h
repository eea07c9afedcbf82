#pragma once
#include "ui/screens/inspectors/InspectorFacts.h"
#include "ui/screens/inspectors/MoveButton.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/views/ModePanel.h"

namespace game {

/// What all inspectors share, whatever they show.
class InspectorBase : public ModePanel {
protected:
    /// Puts two parts in a row, for neighbours that share one.
    class Grid {
    public:
        Grid(InspectorBase& owner, const Box& panel) : owner_(owner), panel_(panel) {}
        const Box& Next(bool sharesRow);

    private:
        InspectorBase& owner_;
        Box panel_;
        std::optional<Box> row_;
        int count_ = 0;
    };
    /// Rows of two in which both are hidden take no room.
    void HideEmptyRows() const;
    Text TextOf(std::string_view key) const;
    Text HintOf(std::string_view hintKey, const Refusal& refusal) const;
    void ShowAction(ActionButtonView& button, ActionButton entry, std::string_view hintKey, const Refusal& refusal) const;
    void OpenColourPicker(engine::Color32 colour, const ColourMapping& rules, std::function<void(engine::Color32)> chosen) const;

private:
    std::vector<Ref<engine::GameObject>> pairs_;   ///< the grids' rows of two
};

/// The panel at the right edge that shows what the player has selected. Each is a constant of `InspectorFacts`:
///
///     Ref<ModePanel> Inspectors::BuildLamp(const Box& at) { return InspectorPanel<Lamp>::Build(at, LampFacts); }
template <class Subject> class InspectorPanel final : public InspectorBase {
public:
    /// The facts must outlive the panel.
    static Ref<ModePanel> Build(const Box& at, const InspectorFacts<Subject>& facts);
    explicit InspectorPanel(const InspectorFacts<Subject>& facts) : facts_(facts) {}

protected:
    void Follow() override;
    void Refresh() override;
    void Release() override;

private:
    using It = const Inspected<Subject>&;
    using Found = const std::optional<Inspected<Subject>>&;

    void BuildHead(const Box& at);
    void BuildChoices(const Box& at);
    void BuildColours(const Box& at);
    void BuildSteps(const Box& at);
    void BuildMoves(const Box& at);

    void BindEditors();
    template <class Row> static bool IsRowShown(Found it, const Row& row) { return it && (!row.isShown || row.isShown(*it)); }
    void RefreshChoices(Found it);
    void RefreshActions(Found it);
    void RefreshSteps(It it);
    void RefreshLock(It it);
    void PickColour(const InspectorColour<Subject>& row);
    /// Nothing once the subject is gone.
    std::optional<Inspected<Subject>> Find() const;
    /// Calls the function with the subject, unless that is gone.
    template <class Use> void With(Use use) const {
        if (auto it = Find()) use(*it);
    }

    const InspectorFacts<Subject>& facts_;
    WeakRef<Subject> subject_;
    WeakRef<ITank> tank_;
    WeakRef<Shared> part_;
    bool hasTank_ = false;   ///< whether there was one, which may be gone by now

    // In the order of the facts
    Ref<TextLabel> heading_;
    Ref<ActionButtonView> lock_;
    std::vector<Ref<ChoiceButton>> choices_;
    std::vector<Ref<ValueEditor>> editors_;
    std::vector<Ref<ChoiceButton>> colours_;
    std::vector<Ref<FlagToggleView>> switches_;
    Ref<engine::GameObject> stepRow_;
    std::array<Ref<ActionButtonView>, 2> steps_;   ///< back and forward
    std::vector<Ref<MoveButton>> moves_;
    std::vector<Ref<ActionButtonView>> actions_;
};

}
