#pragma once
#include "ui/dialogs/Dialogs.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/TitleMenuRequest.h"
#include "ui/screens/title/NewGamePanel.h"
#include "ui/screens/title/SavedGames.h"
#include "ui/screens/title/SavedGamesPanel.h"

namespace game {

/// The menu before and between games, over the showcase: continue, saved games, a new game, options, quit.
class TitleMenuScreen final : public ScreenPanel<TitleMenuRequest> {
public:
    // Parts of the prefab
    Ref<engine::GameObject> ground;   ///< covers the scene until the showcase is there
    Ref<engine::GameObject> menu;
    Ref<TextLabel> titleLabel;
    Ref<TextButton> continueButton;
    Ref<TextButton> beginButton;   ///< in place of `continueButton` while there is nothing to continue
    Ref<TextButton> savedGamesButton, newGameButton, optionsButton, quitButton;
    Ref<SavedGamesPanel> savedGamesPanel;
    Ref<NewGamePanel> newGamePanel;
    Ref<TextLabel> versionLabel;
    Ref<engine::GameObject> waitOverlay;   ///< shown while a game is loaded
    Ref<TextLabel> waitLabel;

    enum class Page : std::uint8_t { Menu, SavedGames, NewGame };

    static void Build(engine::GameObject& object);
    void Refresh() override;
    /// The list of saved games needs more than one: the menu itself continues the only one.
    void SetPage(Page page);
    Page GetPage() const { return page_; }
    /// The version stands in a corner that a screen above the menu covers only in part.
    void Update() override;

protected:
    /// Goes back to the menu, and from there asks whether to quit.
    bool AllowsClosing() override;
    void OnClosing() override { CloseShowcase(); }

private:
    void ShowTexts();
    void ShowSlots();
    /// The home may be open below the menu, and the tank's panels. They can't be pressed there, and return with the game.
    void ShowCoveredScreens(bool areShown);
    void OpenShowcase();
    void CloseShowcase();

    void OnContinue();
    void OnSavedGames() { SetPage(Page::SavedGames); }
    void OnNewGame() { SetPage(Page::NewGame); }
    void OnOptions();
    void OnQuit();
    void OnBack() { SetPage(Page::Menu); }
    void Play(SaveSlot slot);
    void Copy(SaveSlot slot);
    void AskToDelete(SaveSlot slot);
    void Create(GameKind kind, const Text& name);
    /// Closes the menu and then starts a game, which takes a while. Nothing else can be pressed from now on.
    void Leave(std::function<void()> start);

    std::optional<SavedGames> games_;   ///< empty until the first refresh
    Ref<Dialogs> dialogs_;
    Page page_ = Page::Menu;
    bool isShowcaseOpen_ = false;
    bool isLeaving_ = false;
};

}
