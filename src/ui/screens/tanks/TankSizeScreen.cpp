/*
 * Lets the player set up a tank that does not exist yet. Refresh creates a NewTank, and the
 * editors, the switch and the tabs all work on that one object; changes of its shape come back
 * through ShowShape, which updates the volume and the sketch. The room is picked in a screen of
 * its own and returns through SetRoom. Only OnConfirmed turns the record into a real tank and
 * offers it to the request, which may refuse it.
 */
#include "ui/screens/tanks/TankSizeScreen.h"
#include "api/ITally.h"
#include "modules/room/Room.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/catalogue/NameText.h"
#include "ui/panels/UiManager.h"
#include "ui/picking/TankRows.h"
#include "ui/screens/tanks/BoxSketch.h"
#include "ui/switches/FlagSource.h"

namespace game {

using namespace engine;

/// In the middle of what the salt mix gives.
static constexpr double FirstSalinity = 30.5;

// The switch has no observable of its own: it listens to the shape, which the sizes change too.
static constexpr FlagRow<NewTank> KeepProportions{
    .nameKey = "Tank.KeepProportions",
    .hintKey = "Tank.KeepProportionsHint",
    .isOn = [](NewTank& tank) { return tank.keepsProportions; },
    .observe = [](NewTank& tank, const RowObserver& observe) { observe(tank.record.ShapeValue()); },
    .set =
        [](NewTank& tank, bool on) {
            // The flag has to be set before the width is written again, so that the setter already
            // finds it. The width keeps its value, and switching off changes no size.
            tank.keepsProportions = on;
            // the height follows the width at once
            if (on) TankWidth.set(tank, TankWidth.value(tank));
            return true;
        },
};

void TankSizeScreen::Build(GameObject& object) {
    constexpr float RightWidth = 420;
    auto screen = object.AddComponent<TankSizeScreen>();
    auto panel = DialogPanel(object, {.width = 1200, .height = 800});
    screen->head = ScreenHead::AddTo(panel);
    auto body = panel.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    body.Object().GetComponent<Stack>()->stretchesBreadth = true;
    screen->AddLeftSide(body.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}}));
    screen->AddRightSide(body.Column({.extent = {.width = RightWidth}}));
}

void TankSizeScreen::AddLeftSide(const Box& column) {
    auto frame = column.Column({.padding = Style::Large, .extent = {.grow = 1}});
    frame.Surface(Style::Field, Style::CardRadius);
    sketch = frame.Part("Sketch", {.grow = 1}).Add<BoxSketch>();
    sketch->raycastTarget = false;
    auto rooms = column.Row({.packing = 1});
    roomButton = rooms.Action({}, ButtonLook::Plain, {}, Icon::Sofa);
    roomButton->onClick.Add(Bind<&TankSizeScreen::OnRoom>(this));
    noRoomButton = rooms.IconAction(Icon::Close, ButtonLook::Plain);
    noRoomButton->onClick.Add(Bind<&TankSizeScreen::OnNoRoom>(this));

    volume = column.Card({.padding = Style::Medium}).Label(TextLook::Title);
}

void TankSizeScreen::AddRightSide(const Box& column) {
    name = NameFieldEditor::AddTo(column, NameFieldKind::NewTank);
    waters = TabBar::AddTo(column.Row(), TabLook::Segments);
    // The numbers follow the order in which Refresh sets the tabs: 0 is fresh water, 1 is salt
    // water.
    waters->clicked = [this](int tab) { ShowWater(tab == 0 ? WaterType::Fresh : WaterType::Salt); };
    auto card = column.Card();
    sizeLabel = card.Label(TextLook::Body);
    for (auto editor : {&width, &depth, &height}) *editor = ValueEditor::AddTo(card);
    proportions = FlagToggleView::AddTo(card);
    auto salt = column.Card();
    salinityCard = &salt.Object();
    salinity = ValueEditor::AddTo(salt);
    column.Space();
    confirmButton = column.Action({}, ButtonLook::Main);
    confirmButton->onClick.Add(Bind<&TankSizeScreen::OnConfirmed>(this));
}

void TankSizeScreen::Refresh() {
    auto& context = Context();
    head->Show(Request());
    // Each refresh starts with a fresh tank, so earlier entries are dropped. It has to exist
    // before the name field, the editors and the switch are bound to it below.
    tank_ = New<NewTank>(context, Request().config, FirstSalinity);
    tank_->record.ShapeValue().Subscribe(Bind<&TankSizeScreen::ShowShape>(this));

    auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, context); };
    waters->SetTabs({{.caption = textOf("Kind.FreshWater"), .hint = textOf("Tank.FreshWaterHint")},
                     {.caption = textOf("Kind.SaltWater"), .hint = textOf("Tank.SaltWaterHint")}});
    waters->Select(tank_->record.GetWaterType() == WaterType::Salt ? 1 : 0);
    name->SetItem(tank_);
    sizeLabel->Show(textOf("Common.Size"));
    // Pairs each editor with the row that describes its value. All four hosts share the same tank,
    // so a change in one can be seen by the others.
    for (auto& [editor, row] : {std::pair(&width, &TankWidth), std::pair(&depth, &TankDepth), std::pair(&height, &TankHeight),
                                std::pair(&salinity, &TankSalinity)})
        (*editor)->SetHost(New<ValueHost<NewTank>>(context, *row, tank_));
    proportions->SetSource(New<FlagSource<NewTank>>(context, KeepProportions, tank_));
    confirmButton->label->Show(textOf("Tank.SetUp"));

    // The parts are filled once here, after everything is bound; later changes come through the
    // handlers.
    ShowWater(tank_->record.GetWaterType());
    ShowShape();
    ShowRoom();
}

void TankSizeScreen::ShowWater(WaterType type) {
    tank_->record.SetWaterType(type);
    // The salinity matters only for salt water in a game that simulates water, so its card is
    // hidden otherwise. The value itself is kept when the player switches to fresh water and back.
    salinityCard->SetActive(type == WaterType::Salt && Request().config.simulatesWater);
}

void TankSizeScreen::ShowShape() {
    auto& shape = tank_->record.ShapeValue().Value();
    volume->Show(TankTexts::Volume(shape, *Request().config.link->GetOrCreate(), Context()));
    // A shape that is not a box gives default dimensions, so the sketch does not go on showing an
    // earlier box.
    sketch->Show(shape.AsBox().value_or(BoxDimensions{}));
}

// The room

void TankSizeScreen::ShowRoom() {
    auto room = tank_->record.GetRoom();
    // The button carries the name of the chosen room, or a general caption while there is none.
    // Only a chosen room can be removed.
    roomButton->label->Show(room ? New<NameText<Room::Link>>(room) : LocalizedText::Create("Tank.Room", Context()));
    noRoomButton->GetGameObject().SetActive(bool(room));
}

void TankSizeScreen::OnRoom() {
    if (IsClosing()) return;
    auto list = [&context = Context()] { return context.Resolve<ModuleLinks>().List<RoomModule>(); };
    auto request = New<PickerRequest<Room::Link>>(Context(), ScreenId::RoomPicker, list, [self = Ref(this)](const Ref<Room::Link>& room) {
        // Nothing happens when no room was picked, when it is the present one or when this screen
        // is closing. So only a real change is applied and reported to the tally.
        if (!room || room == self->tank_->record.GetRoom() || self->IsClosing()) return;
        self->SetRoom(room);
        if (auto game = self->Request().game.Lock()) game->GetTally().OnSetupRoomChosen(room.Get());
    });
    // Marks the present room in the picker, and has to be set before the picker opens.
    request->marked = tank_->record.GetRoom();
    Context().Resolve<UiManager>().Open(request);
}

void TankSizeScreen::SetRoom(const Ref<Room::Link>& room) {
    tank_->record.SetRoom(room);
    // each room has limits of its own
    for (auto row : {&TankWidth, &TankDepth, &TankHeight}) row->set(*tank_, row->value(*tank_));
    ShowRoom();
}

void TankSizeScreen::OnConfirmed() {
    auto game = Request().game.Lock();
    if (IsClosing() || !game) return;
    const bool isSalt = tank_->record.GetWaterType() == WaterType::Salt;
    // Fresh water passes no salinity. Salt water passes it even while its card is hidden because
    // the game does not simulate water.
    auto tank = tank_->record.CreateTank(game, isSalt ? std::optional(tank_->salinity.Value()) : std::nullopt);
    // When the purchase is refused the screen stays open with all entries.
    if (!Request().buy(tank)) return;
    // The request is held here because it is still needed after Close, when the screen may have
    // let go of it. The callback runs last, so whatever it opens does not meet this screen still
    // open.
    Ref request = &Request();
    Close();
    if (request->created) request->created(tank);
}

}
