#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/GraphicsSystem.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "text/language/LanguageSettings.h"
#include "ui/dialogs/ColourPicker.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

/// Draws the frames in which a question appears, side by side, each cut to the dialog's place.
Ref<Texture2D> DrawAppearance(const std::function<void()>& open) {
    constexpr int Frames = 5;
    constexpr RectInt Part{390, 200, 500, 320};
    auto strip = New<Texture2D>(Frames * Part.width, Part.height, TextureFormat::RGB24);
    open();
    for (int frame = 0; frame < Frames; ++frame) {
        DrawDemoPicture();
        strip->ReadPixels(*GraphicsSystem::Current().ScreenTexture(), Part, frame * Part.width);
        RunUnseenFor(DemoFrameSeconds);
    }
    return strip;
}

/// Draws what is open in the languages with letters of their own.
void WriteOtherLetters(ServiceContainer& services, const std::string& name) {
    constexpr Language Russian = 6, Japanese = 7, Chinese = 8;
    auto& settings = services.Resolve<ILanguageSettings>();
    for (auto language : {Russian, Japanese, Chinese}) {
        settings.SetLanguage(language);
        RunUnseenFor(2 * DemoFrameSeconds);
        WriteDemoPicture(name + '-' + Languages[language].code + ".png");
    }
    settings.SetLanguage(DefaultLanguage);
}

}

void PlayDialogsDemo(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank);
    RunUnseenFor(2 * Style::PanelTime);   // the screen that showed the tank's progress disappears
    StopTheScene(SmallWindow);
    auto& ui = services.Resolve<UiService>();

    auto ask = [&] { ui.ConfirmGameStateChange({}); };
    WriteDemoPicture("dialogs-appearing.png", *DrawAppearance(ask));
    RunUnseenFor(Style::PanelTime);
    ui.dialogs->ShowNotice({.showNotices = true}, LocalizedText::Create("Breeding.NoRoom", services), 1);
    RunUnseenFor(Style::PanelTime);
    WriteDemoPicture("dialogs-question.png");
    WriteOtherLetters(services, "dialogs-question");

    ui.screens->CloseAll();
    auto request = New<ColourPickerRequest>(services);
    request->startColour = {64, 160, 190, 255};
    ui.screens->Open(request);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("dialogs-colour.png");
    std::puts("A question appears over the tank in build/demos/dialogs-appearing.png, and stands beside a notice in dialogs-question.png,\n"
              "in Russian, Japanese and Chinese in dialogs-question-ru.png and its sisters.\n"
              "The colour picker is in dialogs-colour.png.");
}

/// A question, then the colour picker, and a notice of what came of it.
void BuildDialogsScene(ServiceContainer& services) {
    ShowTank(StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted));
    RunUnseenFor(2 * Style::PanelTime);   // the screen that showed the tank's progress disappears
    World::Current().drawMode = DrawMode::EveryFrame;
    auto& ui = services.Resolve<UiService>();
    auto say = [&ui](const char* text) { ui.dialogs->ShowNotice({.showNotices = true}, New<PlainText>(text), 3); };
    auto pickColour = [&ui, &services, say] {
        auto request = New<ColourPickerRequest>(services);
        request->startColour = {64, 160, 190, 255};
        request->chosen = [say](Color32) { say("You have chosen a colour."); };
        ui.screens->Open(request);
    };
    ui.dialogs->AskConfirmation(New<PlainText>("Would you like to choose a colour?"), pickColour, [say] { say("You have said no."); });
}

}
