/*
 * Builds a settings card for one tank and keeps two readouts in step with their sliders. Open
 * creates the object, its widgets and their starting values, and keeps the widgets in the
 * component's fields. Start then subscribes to both sliders and writes both texts for the first
 * time. It uses those fields unchecked, so they have to be filled before it runs.
 */
#include "player/demos/interface/TankPanel.h"

namespace game {

using namespace engine;

// Hands back two things: the slider as the result and, through value, the text at the end of the
// head row. That text gets no content here; the slider's change handler writes it.
static Ref<Slider> AddSlider(const Box& card, Icon icon, const char* caption, Ref<TextGraphic>& value) {
    auto head = card.Row();
    head.Symbol(icon);
    head.Label(TextLook::Body, caption, {.grow = 1});
    value = head.Label(TextLook::Body);
    value->SetColor(Style::SoftInk);
    return card.Slider({});
}

static Ref<Toggle> AddSwitch(const Box& card, const char* caption) {
    auto row = card.Row();
    row.Label(TextLook::Body, caption, {.grow = 1});
    return row.Switch();
}

Ref<TankPanel> TankPanel::Open(Transform& canvas) {
    auto box = GlassPanel(*New<GameObject>("Tank", &canvas), {.width = 460}, {.right = true});
    auto panel = box.Add<TankPanel>();
    box.Label(TextLook::Title, "Riverside tank");
    auto column = box.Column({.spacing = Style::Tight});
    column.Label(TextLook::Caption, "Name");
    panel->name = column.Field({});
    panel->name->placeholder->SetText("Give your tank a name");
    panel->name->SetText("Riverside tank");
    column = box.Column({.spacing = Style::Tight});
    column.Label(TextLook::Caption, "Water");
    panel->water = column.Choice();
    panel->water->AddOptions({"Soft, slightly acid", "Neutral", "Hard, alkaline", "Brackish", "Sea water"});

    auto card = box.Card();
    panel->temperature = AddSlider(card, Icon::Thermometer, "Temperature", panel->temperatureText);
    panel->temperature->SetRange(18, 30);
    // This raises no event, so the text beside the slider stays unwritten until Start calls the
    // handler with this value.
    panel->temperature->SetValueWithoutNotify(24.5f);
    panel->light = AddSlider(card, Icon::Lightbulb, "Light", panel->lightText);
    panel->light->SetRange(0, 100, true);
    panel->light->SetValueWithoutNotify(68);
    card.Line();
    panel->night = AddSwitch(card, "Night mode");
    AddSwitch(card, "Feed automatically")->SetOn(true);

    auto buttons = box.Row({.packing = 1});
    buttons.Action("Cancel", ButtonLook::Quiet);
    buttons.Action("Apply changes", ButtonLook::Main);
    return panel;
}

void TankPanel::Start() {
    temperature->onValueChanged.Add(Bind<&TankPanel::OnTemperatureChanged>(this));
    light->onValueChanged.Add(Bind<&TankPanel::OnLightChanged>(this));
    // The starting values were set without notice, so both handlers are called by hand once.
    // Otherwise the readouts would stay blank until a slider moves.
    OnTemperatureChanged(temperature->Value());
    OnLightChanged(light->Value());
}

void TankPanel::OnTemperatureChanged(float degrees) {
    // "24.5 °C" needs nine bytes in UTF-8 with its terminator, as the degree sign takes two. A
    // longer text would be cut, not written past the end.
    char text[16];
    std::snprintf(text, sizeof text, "%.1f °C", double(degrees));
    temperatureText->SetText(text);
}

// The cast drops a fraction instead of rounding: 68.9 would read "68 %".
void TankPanel::OnLightChanged(float percent) { lightText->SetText(std::to_string(int(percent)) + " %"); }

}
