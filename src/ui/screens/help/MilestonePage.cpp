#include "ui/screens/help/MilestonePage.h"
#include "core/texts/LocalizedText.h"
#include "ui/panels/HoverView.h"

namespace game {

using namespace engine;

static Icon SignOf(const MilestoneGroup& group) {
    using enum MilestoneGroupKind;
    switch (group.Kind()) {
        case SharingGroup: return MilestoneTable::NeedsSteam(group.Codes().front()) ? Icon::Share : Icon::Pause;
        case WallsGroup: return Icon::Picture;
        case GroundGroup: return Icon::Hills;
        case DecorationsGroup: return Icon::Leaf;
        case DressingGroup: return Icon::Grains;
        case FishGroup: return Icon::Fish;
        case LightingGroup: return Icon::Lightbulb;
        case RoomsGroup: return Icon::Sofa;
        case GettingAroundGroup: return Icon::Walker;
        case BreedingGroup: return Icon::Heart;
        case ColoursGroup: return Icon::Palette;
    }
    return Icon::Trophy;
}

Ref<MilestonePage> MilestonePage::AddTo(const Box& at, const Journal& journal, std::span<const HelpEntry> entries) {
    constexpr std::size_t ColumnStarts[] = {0, 4, 7};   // groups that make the columns about equally high
    at.Label(TextLook::Heading)->Show(LocalizedText::Create("Help.MilestonesHeading", journal.Context()));
    auto scroll = at.Scroll({.extent = {.height = 1, .grow = 1}});
    auto columns = Box(scroll->content->GetGameObject()).Row({.spacing = Style::Medium});
    columns.Object().GetComponent<Stack>()->alignment = 0;   // at the top
    auto page = columns.Add<MilestonePage>();
    std::optional<Box> column;
    for (auto& entry : entries) {
        auto group = entry.As<GroupEntry>();
        if (!group) continue;
        if (std::ranges::count(ColumnStarts, page->groups.size()) > 0)
            column = columns.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
        page->AddGroup(column->Card(), journal.GetGroup(group->group));
    }
    return page;
}

void MilestonePage::AddGroup(const Box& at, const MilestoneGroup& group) {
    const bool isOpen = group.HasUndiscovered();
    auto& added = groups.emplace_back(Group{.kind = group.Kind(), .trophy = {}, .rows = {}});
    auto head = at.Row();
    head.Surface(Color::clear);   // takes the pointer
    head.Add<HoverView>()->hoverText = LocalizedText::Create("Help.MilestoneGroupHint", Context());
    head.Symbol(SignOf(group), isOpen ? Style::SoftInk : Style::Accent);
    head.Label(TextLook::Body, {}, {.width = 1, .grow = 1})->Show(group.GetTitle());
    added.trophy = &head.Symbol(Icon::Trophy, Style::Accent)->GetGameObject();
    added.trophy->SetActive(!isOpen);

    const auto missing = group.Undiscovered();
    for (auto milestone : group.Codes()) {
        const bool isReached = std::ranges::count(missing, milestone) == 0;
        auto row = at.Row();
        auto place = row.Part("Check", {.width = Style::BodySize, .height = Style::BodySize});
        auto check = place.Symbol(Icon::Check, Style::Accent, Style::BodySize);
        check->GetGameObject().SetActive(isReached);
        auto name = row.Paragraph(TextLook::Caption, {}, {.width = 1, .grow = 1});
        name->Show(MilestoneTable::MilestoneName(milestone, Context()));
        name->SetColor(isReached ? Style::Ink : Style::SoftInk);
        added.rows.push_back({milestone, name, check});
    }
}

}
