#include "player/demos/interface/PanelPieces.h"
#include "core/texts/LocalizedText.h"
#include "modules/fish/FishSorting.h"
#include "player/demos/interface/Hand.h"
#include "state/tally/Tally.h"
#include "tank/ITank.h"
#include "tank/readings/TankQuantitySource.h"
#include "text/language/LanguageSettings.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/lists/RecordList.h"
#include "ui/picking/EntryPicture.h"
#include "ui/picking/RecordPickers.h"
#include "ui/service/UiService.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/switches/GameSwitches.h"
#include "ui/views/NeedleView.h"
#include "ui/views/ValueKindGauge.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr ListFacts<SpeciesLink> Species{
    .list = 0,
    .layout = {.rowHeight = 72},
    .cell = {.picture = {104, 60}},
    .picture = [](auto& species, auto&) { return EntryPicture(*species.GetOrCreate()); },
    .sort = [](auto& species, auto code,
               auto& scope) { SortSpecies(species, code, scope.tank ? &scope.tank->Shape() : nullptr, scope.context); },
};
constexpr QuantityKind Measured[] = {QuantityKind::Temperature, QuantityKind::Nitrate, QuantityKind::Oxygen};
constexpr const ViewSwitchRow* Switches[] = {&DaylightSwitch, &FrontViewSwitch, &WalkSwitch, &PauseSwitch};

struct Pieces {
    Ref<GameObject> object;
    Ref<RecordList<SpeciesLink>> species;
    Ref<NameFieldEditor> name;
};

Ref<RecordList<SpeciesLink>> AddSpecies(const Box& at, const Ref<ITank>& tank) {
    auto list = RecordList<SpeciesLink>::AddTo(at, Species);
    list->Follow(tank);
    list->SetItems(PickerLists::ForTank<FishModule>(*tank));
    return list;
}

Pieces BuildPieces(const UiService& ui, const Ref<ITank>& tank) {
    auto& context = tank->Context();
    Pieces pieces{.object = New<GameObject>("Pieces", &ui.screens->Root()->GetTransform())};
    auto columns = GlassPanel(*pieces.object, {.width = 960, .height = 700}).Row({.spacing = Style::Large, .extent = {.grow = 1}});
    columns.Object().GetComponent<Stack>()->stretchesBreadth = true;
    pieces.species = AddSpecies(columns.Column({.extent = {.width = 1, .grow = 1}}), tank);

    auto right = columns.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
    pieces.name = NameFieldEditor::AddTo(right, NameFieldKind::Tank);
    pieces.name->SetItem(tank);
    NeedleView::AddTo(right, {.width = 160, .height = 90})->SetValue(0.3f);
    auto water = New<TankQuantitySource>(tank);
    for (auto kind : Measured) {
        auto gauge = ValueKindGauge::AddTo(right, /*showsEnds=*/true);
        gauge->SetValue(kind);
        gauge->Bind(water);
    }
    for (auto row : Switches)
        FlagToggleView::AddTo(right)->SetSource(New<FlagSource<ViewSwitches, ModeSwitch>>(context, *row, ui.switches, ui.modes));
    return pieces;
}

void Hold(KeyCode key, float seconds) {
    auto& input = InputSystem::Current();
    input.FeedKey(key, true);
    RunUnseenFor(seconds);
    input.FeedKey(key, false);
    RunUnseenFor(DemoFrameSeconds);
}

void Rename(const ITank& tank, const NameFieldEditor& editor) {
    Hand hand;
    hand.Click(*editor.field);
    hand.Type(" by the window");
    Hold(KeyCode::Return, DemoFrameSeconds);
    std::printf("The tank is called “%s” now.\n", tank.Name().GetText()->GetString().c_str());
}

void WriteInTwoLanguages(ILanguageSettings& settings) {
    constexpr Language English = 0, German = 1;
    WriteDemoPicture("interface-pieces.png");
    settings.SetLanguage(German);
    RunUnseenFor(DemoFrameSeconds);
    WriteDemoPicture("interface-pieces-german.png");
    settings.SetLanguage(English);
    std::puts("The pieces of all panels are in build/demos/interface-pieces.png, with German numbers in interface-pieces-german.png.");
}

void FeedKnockAndWalk(const UiService& ui, const ITank& tank) {
    ui.modes->Set(UiMode::Home);
    Hold(KeyCode::F, DemoFrameSeconds);
    Hold(KeyCode::K, DemoFrameSeconds);
    const auto& counted = dynamic_cast<const Tally&>(tank.Owner()->GetTally()).Values();
    if (counted[TallyCounter::ShortcutFUses] == 0 || counted[TallyCounter::ShortcutKUses] == 0)
        throw InvalidOperationError("A key has done nothing.");

    ui.modes->Set(UiMode::Activity);
    ui.switches->walkMode.Set(true);
    Hold(KeyCode::S, 0.5f);
    WriteDemoPicture("interface-walk.png");
    std::puts("F feeds the fish, K knocks on the glass, and S walks backwards through the water: build/demos/interface-walk.png.");
}

}

void PlayPanelPieces(ServiceContainer& services, const Ref<ITank>& tank) {
    auto& ui = services.Resolve<UiService>();
    SetPictureSize(1280, 720);
    ui.modes->Set(UiMode::Idle);
    auto pieces = BuildPieces(ui, tank);
    RunUnseenFor(2 * Style::PanelTime);
    pieces.species->Rows().ScrollTo(12);
    Rename(*tank, *pieces.name);
    WriteInTwoLanguages(services.Resolve<ILanguageSettings>());
    Object::Destroy(pieces.object);
    FeedKnockAndWalk(ui, *tank);
}

}
