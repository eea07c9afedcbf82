#pragma once
#include "records/catalogue/KindSet.h"
#include "ui/kit/Box.h"
#include "ui/panels/PanelView.h"

namespace game {

/// The filter of a list: a word to switch on and off for each kind, in titled groups.
///
///     filters->changed = [this] { list->SetFilter(filters->BuildRule()); };
///     filters->SetGroups(tank->GetListSettings().GetKindSets(FilteredList::SpeciesCatalogue));
class FilterGroups final : public ContextBehaviour {
public:
    using Groups = std::vector<Ref<KindSet>>;

    static Ref<FilterGroups> AddTo(const Box& at, const Extent& extent = {});

    /// Called after the player has switched a kind, or anybody else has.
    std::function<void()> changed;

    void SetGroups(const Groups& groups);
    const Groups& GetGroups() const { return groups_; }

    /// Returns the rule for all groups: an item must be accepted by each primary group, and by one of the others if there are any.
    static Ref<StatusRule> BuildRule(const Groups& groups);
    Ref<StatusRule> BuildRule() const { return BuildRule(groups_); }

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnKindsChanged();
    void ShowGroups();

    Groups groups_;
    Ref<engine::GameObject> column_;
};

}
