#pragma once
#include "core/ContextBehaviour.h"
#include "state/progress/Journal.h"
#include "ui/kit/Box.h"

namespace game {

/// The milestones of a game in their groups, with a check mark on those that the player has reached.
class MilestonePage final : public ContextBehaviour {
public:
    /// What is shown of one milestone.
    struct Row {
        Milestone milestone;
        Ref<TextLabel> name;
        Ref<engine::TextGraphic> check;   ///< active if it was reached
    };
    struct Group {
        MilestoneGroupKind kind;
        Ref<engine::GameObject> trophy;   ///< active once all of its milestones are reached
        std::vector<Row> rows;
    };

    static Ref<MilestonePage> AddTo(const Box& at, const Journal& journal, std::span<const HelpEntry> entries);

    std::vector<Group> groups;

private:
    void AddGroup(const Box& at, const MilestoneGroup& group);
};

}
