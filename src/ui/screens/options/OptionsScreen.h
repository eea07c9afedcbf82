#pragma once
#include "ui/panels/OptionsRequest.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/SwitchedContent.h"
#include "ui/views/TabBar.h"

namespace game {

/// The options of the program in groups, and a page of those of the running game. Each change holds at once.
class OptionsScreen final : public ScreenPanel<OptionsRequest> {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<engine::Button> closeButton;
    Ref<TabBar> pages;    ///< hidden while no game runs
    Ref<TabBar> groups;   ///< of the first page
    Ref<engine::GameObject> place;

    static void Build(engine::GameObject& object);
    /// Opens the page that was shown last.
    void Refresh() override;
    void Update() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    enum Page { AllGames, ThisGame };

    void OnClose() { RequestClose(); }
    void OnComputerSuited() { isOutdated_ = true; }
    void ShowPage(int page);
    void ShowGroup(int group);
    bool HasNewWindowSize();

    SwitchedContent content_;
    engine::Vector2 windowSize_;
    bool isOutdated_ = false;   ///< whether the rows show former values
};

}
