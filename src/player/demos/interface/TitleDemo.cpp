/*
 * Takes pictures of the title menu, in several languages, and of the screens behind its buttons.
 * Three named games are saved first, so that the list of saved games has something to show. The
 * menu is then worked like a player would: a button is clicked by its caption, the new screen is
 * pictured and, for the first two, closed again to return to the menu.
 */
#include "api/IGameStateService.h"
#include "core/texts/PlainText.h"
#include "player/demos/interface/Hand.h"
#include "records/naming/NamedItemField.h"
#include "settings/player/IPlayerSettings.h"
#include "text/language/LanguageSettings.h"
#include "ui/kit/Style.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/panels/UiManager.h"
#include <cctype>
#include <cstdio>

namespace game {

// The slot and the kind are set before the game begins, and the name is given before the save,
// which comes last.
static void SaveGame(ServiceContainer& services, SaveSlot slot, GameKind kind, const char* name) {
    auto& games = services.Resolve<IGameStateService>();
    games.Settings().slot = slot;
    games.Settings().mode = kind;
    BeginPicturedGame(services);
    services.Resolve<IPlayerSettings>().GetNamedItem(slot).Name().TrySetText(TextFactory::FromPlainString(name));
    games.Save(SaveUrgency::Forced);
}

/// Draws what is open in every language.
static void WriteLanguages(ServiceContainer& services, const std::string& name) {
    auto& settings = services.Resolve<IPlayerSettings>();
    SetPictureSize(SmallWindow.width, SmallWindow.height);
    for (Language language = 0; language < Languages.size(); ++language) {
        settings.SetLanguage(language);
        RunUnseenFor(2 * Style::PanelTime);
        WriteDemoPicture(name + '-' + Languages[language].code + ".png");
    }
    // PlayTitleDemo goes on to find buttons by fixed English captions, so the last language of the
    // loop must not stay set.
    settings.SetLanguage(DefaultLanguage);
}

void PlayTitleDemo(ServiceContainer& services) {
    SaveGame(services, SaveSlot{2}, GameKind::Staged, "From pond to reef");
    SaveGame(services, SaveSlot{1}, GameKind::Relaxed, "Just looking");
    // The main slot comes last, so its game is the one that is running when the menu opens.
    SaveGame(services, SaveSlot::Main, GameKind::Simulation, "Living room");
    auto& screens = services.Resolve<UiManager>();
    // the game's tank is shown first
    for (int frame = 0; frame < 1000 && screens.OpenScreenCount() > 0; ++frame) RunUnseenFor(DemoFrameSeconds);
    // The wait before this ends when no screen is open, or after 1000 frames at the latest, so a
    // screen that stays can't hold up the demo forever.
    screens.Open(New<TitleMenuRequest>(services, TitleOpening::FromGame));
    RunUnseenFor(2 + 2 * Style::PanelTime);   // the fish of the showcase swim in
    StopTheScene();
    WriteBothSizes("title");
    WriteLanguages(services, "title");

    // The topmost screen is looked up anew at each press, because the presses and closings in
    // between change which one that is.
    auto press = [&](std::string_view caption) { Hand().Click(screens.OpenScreens().back()->GetGameObject(), caption); };
    press("New game");
    WriteBothSizes("title-new-game");
    screens.CloseTopmost();   // back to the menu
    RunUnseenFor(2 * Style::PanelTime);
    press("Saved games");
    WriteBothSizes("title-saved-games");
    screens.CloseTopmost();
    RunUnseenFor(2 * Style::PanelTime);
    press("Options");
    RunUnseenFor(2 * Style::PanelTime);
    for (std::string page : {"Graphics", "Sound", "Controls", "Units", "General", "Display"}) {
        press(page);
        // Only after the press, which needs the caption as it is written: "Sound" is clicked, and
        // the file becomes title-options-sound.png.
        page.front() = char(std::tolower(page.front()));
        WriteDemoPicture("title-options-" + page + ".png");
    }
    std::puts("The title menu is in build/demos/title.png, a new game in title-new-game.png, the saved ones in title-saved-games.png,\n"
              "the options in title-options-general.png and its sisters.\n"
              "The menu speaks nine languages: title-de.png, title-ja.png and others.");
}

}
