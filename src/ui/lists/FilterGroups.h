#pragma once
#include "core/ContextBehaviour.h"
#include "records/catalogue/KindSet.h"
#include "ui/kit/Box.h"

namespace game {

/// The filter of a list: a word for each kind, as many in a row as fit. While nothing is left out, a click on a word leaves only its kind;
/// further clicks add and remove kinds, and without the last one all are back.
///
///     filters->changed = [this] { list->SetFilter(filters->BuildRule(), true); };
///     filters->SetGroups(tank->GetListSettings().GetKindSets(FilteredList::SpeciesCatalogue));
class FilterGroups final : public ContextBehaviour {
public:
    using Groups = std::vector<Ref<KindSet>>;

    static Ref<FilterGroups> AddTo(const Box& at);

    /// Called whenever kinds were switched, also on another screen.
    std::function<void()> changed;

    /// Shows a row of words for each group that offers kinds.
    void SetGroups(const Groups& groups);

    /// Adds a button that shows and hides the words. They are hidden from now on, and filter all the same: the button is lit while
    /// they leave something out.
    void AddFold(const Box& at);

    /// Returns a rule that accepts what each primary group accepts, and any of the others if there are some. Null without groups.
    Ref<StatusRule> BuildRule() const;

    void LateUpdate() override { Arrange(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Word;
    Ref<Word> AddWord(const Ref<KindSet>& group, ItemKind kind);
    /// Returns the groups that are chosen from together: a primary one alone, and all others.
    Groups PeersOf(const KindSet& group) const;
    static bool LeavesOut(const Groups& groups);
    void OnClicked(const Word& word);
    void OnKindsChanged();
    void ShowKinds();
    void ToggleFold();
    /// Fills rows from the left. Words have another width in each language.
    void Arrange();

    Groups groups_;
    std::vector<Ref<Word>> words_;
    Ref<engine::Button> fold_;   ///< may be missing
    bool isFolded_ = false;
    bool isSwitching_ = false;   ///< while a click changes several groups
};

}
