/*
 * Drives the action bars from one table that gives each action its caption, hint, refusal check
 * and effect. Captions, hints and availability are read from the row, with the refusal check
 * deciding whether a button is on and whether a reason replaces its hint. Running an action takes
 * one of two paths: a row with a mode role is resolved to a screen mode for the current game and
 * switched to or left again, while a row with a method calls it. Run doesn't consult the refusal
 * check, so methods that need a condition test it themselves.
 */
#include "ui/actions/ItemActions.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "base/EnumName.h"
#include "core/IActionScheduler.h"
#include "engine/ui/events/EventSystem.h"
#include "tank/ITank.h"
#include "ui/actions/Refusal.h"
#include "ui/controllers/CareController.h"
#include "ui/panels/HelpRequest.h"
#include "ui/panels/OptionsRequest.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/PairWorkshopRequest.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

// When an action is refused, and why

static constexpr std::string_view NoTankKey = "Tank.NoneChosen";

// The rule is a template argument, not a parameter, so that each instantiation is a plain function
// with the signature that the table's findRefusal needs. An empty result means that the tank
// allows the action; a missing tank is refused before the rules are read.
template <TankAvailability (ITankRules::*Rule)() const> static Refusal UnlessTank(const TargetRef& target) {
    auto tank = target.GetTank();
    if (!tank) return NoTankKey;
    switch ((tank->GetRules().*Rule)()) {
        case TankAvailability::Available: return {};
        case TankAvailability::Blocked: return "Action.WaterIsFine";
        case TankAvailability::NotForThisTank: return "Action.NotInThisTank";
        case TankAvailability::NoTank: return NoTankKey;
    }
    // A value outside the enumerators ends here. The empty string is still a refusal, only one
    // without a reason: the button is off and keeps its usual hint. An empty optional would turn
    // it on.
    return "";
}
/// Also without a tank: the player may be about to choose one.
static Refusal UnlessFreeGame(const TargetRef& target) {
    // A target without a game is refused too. No reason is given, so the hint goes on saying what
    // the action does.
    auto game = target.Owner();
    return RefusedIf(!game || !IsUnstaged(game->Kind()));
}
static Refusal UnlessBreeding(const TargetRef& target) {
    // This check must come first: it refuses a target without an owner, and the next line uses the
    // owner without testing it.
    if (auto refusal = UnlessFreeGame(target)) return refusal;
    return RefusedIf(target.Owner()->GetOptions().CheckBreeding() != OptionStatus::Allowed, "Breeding.NotInThisGame");
}
static Refusal UnlessDiveSite(const TargetRef& target) { return RefusedIf(!IsDiveSite(target.Kind())); }
/// Every kind of game has something to edit; only the hint depends on the water.
static Refusal UnlessEditable(const TargetRef& target) {
    // A dive site is accepted before the tank is looked at; otherwise it would be judged by the
    // rules for decorations.
    if (IsDiveSite(target.Kind())) return {};
    return UnlessTank<&ITankRules::CanChangeDecorations>(target);
}
static Refusal UnlessScene(const TargetRef& target) { return RefusedIf(target.Kind() == TargetKind::None, NoTankKey); }

// The refusal is tested first, so the owner's options are read only for a target that has a tank.
static bool CanCareFor(const TargetRef& target) {
    return !UnlessTank<&ITankRules::CanExecuteItemAction>(target) &&
           target.Owner()->GetOptions().CheckItemActions() == OptionStatus::Allowed;
}

// What it does

void ItemActions::OpenBreeding() {
    auto game = modes_.GetGame();
    // The option is checked again because Run gets here without asking UnlessBreeding. The player
    // then sees a warning with the same text that the hint would give.
    if (game->GetOptions().CheckBreeding() == OptionStatus::Allowed) context_.Resolve<UiManager>().Open(New<PairWorkshopRequest>(*game));
    else dialogs_.ShowWarning(LocalizedText::Create("Breeding.NotInThisGame", context_));
}

void ItemActions::OpenHelp() { context_.Resolve<UiManager>().Open(New<HelpRequest>(*modes_.GetGame())); }

void ItemActions::OpenOptions() { context_.Resolve<UiManager>().Open(New<OptionsRequest>(context_, modes_.GetGame()->Kind())); }

// Shows the chosen page of the tank's details. If they are already open for this tank, that view
// is turned to the page and brought forward; if none is open, or it belongs to another tank, a new
// request is opened.
template <DetailsPage page, WaterView water> void ItemActions::OpenDetails() {
    auto tank = modes_.GetGame()->GetTarget().GetTank();
    if (!RequireTank(AllDialogs, tank.Get())) return;
    auto& screens = context_.Resolve<UiManager>();
    auto open = screens.Find<TankDetailsView>();
    if (!open || open->Request().tank != tank) return void(screens.Open(New<TankDetailsRequest>(tank, page, water)));
    // The water page has views of its own, so it needs the view as well: WaterHistory passes
    // History, WaterValues takes the default, Values.
    if (page == DetailsPage::Water) open->ShowWater(water);
    else open->ShowPage(page);
    screens.Activate(*open);
}

void ItemActions::CleanGlass() { care_.CleanGlass(); }
void ItemActions::CleanDecorations() { care_.CleanHardscapeAndPlants(); }

// One row of the table. findRefusal is called without a null test, so every row must have one. The
// type held by effect decides whether Run switches the mode or calls a method.
struct ItemActions::Facts {
    ItemAction kind;
    std::string_view caption;
    std::string_view hint;
    Refusal (*findRefusal)(const TargetRef& target);
    std::variant<ModeRole, void (ItemActions::*)()> effect;   ///< the mode that it switches to, or what it does
};

const ItemActions::Facts* ItemActions::FactsOf(ItemAction action) {
    using Rules = ITankRules;
    using Self = ItemActions;
    using enum ItemAction;
    // clang-format off
    static constexpr Facts Table[] = {
        // action, caption, hint, when it is refused, what it does
        {Ground,           "Action.Ground",           "Action.GroundHint",           UnlessTank<&Rules::CanChangeGroundSlot>,      ModeRole::Ground},
        {Decorations,      "Action.Decorations",      "Action.DecorationsHint",      UnlessTank<&Rules::CanChangeDecorations>,     ModeRole::Decorations},
        {Dressing,         "Action.Dressing",         "Action.DressingHint",         UnlessTank<&Rules::CanChangeDressingSlot>,    ModeRole::Dressing},
        {Fish,             "Action.Fish",             "Action.FishHint",             UnlessTank<&Rules::CanChangeFish>,            ModeRole::Fish},
        {Lighting,         "Action.Lighting",         "Action.LightingHint",         UnlessTank<&Rules::CanActOnLinkedRecords>,    ModeRole::Lighting},
        {Edit,             "Action.Edit",             "Action.EditHint",             UnlessEditable,                               ModeRole::Main},
        {Tanks,            "Action.Tanks",            "Action.TanksHint",            UnlessFreeGame,                               &Self::ChooseTank},
        {View,             "Action.View",             "Action.ViewHint",             UnlessScene,                                  ModeRole::Activity},
        {Options,          "Action.Options",          "Action.OptionsHint",          UnlessFreeGame,                               &Self::OpenOptions},
        {Help,             "Action.Help",             "Action.HelpHint",             UnlessFreeGame,                               &Self::OpenHelp},
        {Walls,            "Action.Walls",            "Action.WallsHint",            UnlessTank<&Rules::CanChangeWallBackgrounds>, ModeRole::WallBackgrounds},
        {Room,             "Action.Room",             "Action.RoomHint",             UnlessTank<&Rules::CanChangeRoomSlot>,        ModeRole::Room},
        {Breeding,         "Action.Breeding",         "Action.BreedingHint",         UnlessBreeding,                               &Self::OpenBreeding},
        {Care,             "Action.Care",             "Action.CareHint",             UnlessTank<&Rules::CheckWaterReady>,          ModeRole::Extra},
        {WaterHistory,     "Action.WaterHistory",     "Action.WaterHistoryHint",     UnlessTank<&Rules::CheckWaterReady>,          &Self::OpenDetails<DetailsPage::Water, WaterView::History>},
        {WaterValues,      "Action.WaterValues",      "Action.WaterValuesHint",      UnlessTank<&Rules::CheckWaterReady>,          &Self::OpenDetails<DetailsPage::Water>},
        {Filters,          "Action.Filters",          "Action.FiltersHint",          UnlessTank<&Rules::CheckWaterReady>,          &Self::OpenDetails<DetailsPage::Filters>},
        {Devices,          "Action.Devices",          "Action.DevicesHint",          UnlessTank<&Rules::CheckWaterReady>,          &Self::OpenDetails<DetailsPage::Devices>},
        {Inhabitants,      "Action.Inhabitants",      "Action.InhabitantsHint",      UnlessTank<&Rules::CheckWaterReady>,          &Self::OpenDetails<DetailsPage::Inhabitants>},
        {CleanGlass,       "Action.CleanGlass",       "Action.CleanGlassHint",       UnlessTank<&Rules::CheckWaterReady>,          &Self::CleanGlass},
        {CleanDecorations, "Action.CleanDecorations", "Action.CleanDecorationsHint", UnlessTank<&Rules::CheckWaterReady>,          &Self::CleanDecorations},
        {Swim,             "Action.Swim",             "Action.SwimHint",             UnlessDiveSite,                               ModeRole::Main},
    };
    // clang-format on
    static_assert(HasRowForEachKind(Table));
    // Rows are found by their kind, not by position. The table is static, so the returned pointer
    // stays valid after the call.
    auto facts = std::ranges::find(Table, action, &Facts::kind);
    return facts != std::end(Table) ? facts : nullptr;
}

Text ItemActions::Caption(ItemAction action) const {
    auto facts = FactsOf(action);
    return LocalizedText::Create(facts ? facts->caption : CommonKeys::Unknown, context_);
}

Text ItemActions::Hint(ItemAction action, const TargetRef& target) const {
    auto facts = FactsOf(action);
    if (!facts) return LocalizedText::Create(CommonKeys::Empty, context_);
    // Editing gets a wider hint where the player can also care for the tank. It only replaces the
    // usual hint: a refusal that has a reason still takes precedence in HintKeyOf.
    auto hint = action == ItemAction::Edit && CanCareFor(target) ? "Action.EditAndCareHint" : facts->hint;
    return LocalizedText::Create(HintKeyOf(hint, facts->findRefusal(target)), context_);
}

bool ItemActions::IsAvailable(ItemAction action, const TargetRef& target) {
    auto facts = FactsOf(action);
    return !facts || !facts->findRefusal(target);   // an unknown action is offered, and does nothing
}

// Modes

std::optional<UiMode> ItemActions::ModeFor(ItemAction action, const IGameState& game) {
    auto facts = FactsOf(action);
    // Gives null both for an unknown action and for a row whose effect is a method, so neither has
    // a mode.
    auto role = facts ? std::get_if<ModeRole>(&facts->effect) : nullptr;
    if (!role) return {};
    // Main and activity modes depend on the game, and Extra is the same for all. The remaining
    // roles, such as Ground or Lighting, are editors and are looked up by role.
    switch (*role) {
        case ModeRole::Main: return UiModes::MainFor(&game);
        case ModeRole::Activity: return UiModes::ActivityFor(&game);
        case ModeRole::Extra: return UiMode::Extra;
        default: return UiModes::EditorFor(*role, &game);
    }
}

bool ItemActions::IsActive(ItemAction action) const {
    auto game = modes_.GetGame();
    auto mode = game ? ModeFor(action, *game) : std::nullopt;
    // The second test keeps a button lit while the screens are in another mode that can be reached
    // from its own within the main ones.
    return mode && (*mode == modes_.Get() || UiModes::CanMoveWithinMain(*mode, modes_.Get()));
}

// Tries the mode first and the method second. Only a mode switch, or an action with neither,
// passes `done` on; a method runs without it.
void ItemActions::Run(ItemAction action, const std::function<void(bool)>& done) {
    auto game = modes_.GetGame();
    if (!game) return;
    if (auto mode = ModeFor(action, *game)) {
        modes_.NoteActivity();
        engine::EventSystem::Current().IgnoreDoubleClick();   // the same button leads back
        // The exact match must be tested first, because IsActive is true for it as well. In the
        // action's own mode the button leads back; in a mode that merely belongs to it, it leads
        // home; from elsewhere the mode found above is kept.
        if (*mode == modes_.Get()) mode = UiModes::Back(*mode, game.Get());
        else if (IsActive(action)) mode = UiModes::HomeFor(game.Get());
        return modes_.TrySet(*mode, done);
    }
    auto facts = FactsOf(action);
    // `run` points to the member pointer inside the table row, hence the two asterisks.
    if (auto run = facts ? std::get_if<void (ItemActions::*)()>(&facts->effect) : nullptr) return (this->**run)();
    // Reached by an unknown action or by one whose role has no mode in this game. The callback
    // goes through the scheduler and is captured by copy, because the caller's reference may be
    // gone by the time it runs.
    if (done) context_.Resolve<IActionScheduler>().Post([done] { done(false); });
}

}
