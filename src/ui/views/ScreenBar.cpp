#include "ui/views/ScreenBar.h"
#include "core/texts/LocalizedText.h"
#include "state/stages/StatePart.h"
#include "state/target/StageTarget.h"
#include "ui/actions/ItemActions.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/StageController.h"
#include "ui/service/UiService.h"

namespace game {

namespace {

template <ItemAction Action> void Run(UiService& ui) { ui.actions->Run(Action); }
/// Opens the choice of a tank, a dive site or a stage. The player goes straight to what was chosen.
template <auto Controller> void Choose(UiService& ui) {
    (ui.*Controller)->Choose([&ui](auto&) { ui.screens->CloseAll(); });
}

template <bool (*Matches)(TargetKind)> bool IsTarget(UiService& ui) {
    auto& target = ui.CurrentTarget().Value();
    return target && Matches(target->Kind());
}
/// Those of the stages are no dive sites of the player's own.
bool IsOwnDiveSite(TargetKind kind) { return kind == TargetKind::DiveSite; }
bool IsInStage(UiService& ui) {
    auto game = ui.GetGame();
    auto place = game ? TargetOf(*game->GetKindPart().CurrentStage().Value()) : std::nullopt;
    return place && place == ui.CurrentTarget().Value();
}

}

struct ScreenBar::Facts {
    MainScreen screen;
    Icon icon;
    std::string_view caption;
    void (*open)(UiService& ui);
    bool (*isChosen)(UiService& ui) = nullptr;   ///< whether the player looks at what is chosen there
};

const ScreenBar::Facts& ScreenBar::FactsOf(MainScreen screen) {
    using enum MainScreen;
    // clang-format off
    static constexpr Facts Table[] = {
        // screen, icon, caption, what opens it, when it is lit
        {Tanks,     Icon::Fish,    "Action.Tanks",    Choose<&UiService::tanks>,    IsTarget<IsTank>},
        {DiveSites, Icon::Swimmer, "Home.DiveSites",  Choose<&UiService::dives>,    IsTarget<IsOwnDiveSite>},
        {Stages,    Icon::Flag,    "Home.Stages",     Choose<&UiService::stages>,   IsInStage},
        {Breeding,  Icon::Heart,   "Action.Breeding", Run<ItemAction::Breeding>},
        {Help,      Icon::Help,    "Action.Help",     Run<ItemAction::Help>},
        {Options,   Icon::Cog,     "Action.Options",  Run<ItemAction::Options>},
    };
    // clang-format on
    return *std::ranges::find(Table, screen, &Facts::screen);
}

Ref<ScreenBar> ScreenBar::AddTo(const Box& at, std::span<const MainScreen> screens) {
    auto column = at.Column({.spacing = Style::Tight});
    auto bar = column.Add<ScreenBar>();
    for (auto screen : screens) bar->buttons_.push_back({screen, ActionButtonView::AddTo(column, ActionButtonLook::Row)});
    return bar;
}

void ScreenBar::Start() {
    for (auto& [screen, view] : buttons_) view->SetEntry(MakeButton(screen));
}

ActionButton ScreenBar::MakeButton(MainScreen screen) const {
    auto& facts = FactsOf(screen);
    auto& ui = Context().Resolve<UiService>();
    return {.icon = facts.icon,
            .caption = LocalizedText::Create(facts.caption, Context()),
            .isAvailable = [](auto&) { return true; },
            .isActive = [&] { return facts.isChosen && facts.isChosen(ui); },
            .invoke = [&] { facts.open(ui); }};
}

}
