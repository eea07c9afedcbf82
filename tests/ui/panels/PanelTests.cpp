/*
 * Tests panels on a running screen: fading, catching clicks, placing a list beside a view, keeping
 * keys from covered buttons, and docking. Most steps act on a component and then run frames or
 * send input, as fades and dialogs need time to take effect. Others must hold at once, and these
 * are checked without a frame in between.
 */
#include "support/ScreenTest.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/kit/AnchorPoint.h"
#include "ui/panels/ClickCatcher.h"
#include "ui/panels/DockingPanelView.h"
#include "ui/panels/FadeView.h"

using namespace engine;

namespace game {
namespace {

TEST_F(ScreenTest, AFadingObjectCanGoForGood) {
    auto& object = Add("Hint", {100, 20});
    auto view = object.AddComponent<FadeView>();
    // The flag ties the object's life to the end of the fade: two frames after Hide it still
    // exists, and 0.2 seconds later it is gone.
    view->isDestroyedWhenHidden = true;
    view->Show();
    RunFor(0.2f);
    EXPECT_EQ(object.GetComponent<CanvasGroup>()->alpha, 1);
    view->Hide();
    Run(2);
    EXPECT_FALSE(view->IsDestroyed()) << "it fades first";
    RunFor(0.2f);
    EXPECT_TRUE(view->IsDestroyed());
}

TEST_F(ScreenTest, APanelThatIsShownBelowAHiddenParentAppearsWithIt) {
    auto& parent = Add("Parent", {200, 100});
    auto& object = Add("Panel", {100, 20}, {}, &parent);
    auto view = object.AddComponent<FadeView>();
    // Showing and hiding at once leaves the panel fully hidden before its parent is switched off.
    view->Show(true);
    view->Hide(true);
    parent.SetActive(false);
    // No fade can run below an inactive parent. The request must be remembered, so that the panel
    // is opaque and takes clicks as soon as the parent returns, before another frame.
    view->Show();
    parent.SetActive(true);
    EXPECT_EQ(object.GetComponent<CanvasGroup>()->alpha, 1);
    EXPECT_TRUE(object.GetComponent<CanvasGroup>()->blocksRaycasts);
}

TEST_F(ScreenTest, AClickCatcherTakesTheClicksOfWhatItCovers) {
    auto& object = AddImage("Panel", {200, 100});
    int clicks = 0, caught = 0;
    auto below = ClickCatcher::AddTo(object.GetTransform(), [&] { ++clicks; });
    // The variable is declared first because the callback refers to it and releases the catcher
    // from within its own click.
    Ref<ClickCatcher> catcher;
    catcher = ClickCatcher::AddTo(below->GetTransform(), [&] {
        ++caught;
        catcher->Release();
    });
    // The upper catcher takes the first click and removes itself, so the second reaches the one
    // below.
    for (int click = 0; click < 2; ++click) {
        Click(object);
        Run();
    }
    EXPECT_EQ(caught, 1);
    EXPECT_EQ(clicks, 1);
    // Releasing it a second time must do no harm.
    catcher->Release();
}

TEST_F(ScreenTest, WhatOpensBesideAViewStaysOnTheScreen) {
    auto& view = Add("View", {100, 20});
    auto& list = *Add("List", {300, 200}).GetComponent<RectTransform>();
    EXPECT_EQ((AnchorPoint{50, 10}.PlaceRect(view.GetTransform(), list, {300, 200}) -
               AnchorPoint{}.PlaceRect(view.GetTransform(), list, {300, 200})),
              Vector2(50, 10));
    // The point lies far to the lower right, so the list has to be pushed back until its lower and
    // right edges meet those of the screen. Corner 0 is the lower left one and corner 2 the upper
    // right.
    AnchorPoint{5000, -5000}.PlaceRect(view.GetTransform(), list, {300, 200});
    auto corners = list.GetWorldCorners();
    auto screen = canvasObject->GetComponent<RectTransform>()->GetWorldCorners();
    EXPECT_EQ(corners[0].y, screen[0].y);
    EXPECT_EQ(corners[2].x, screen[2].x);
}

/// A button that asks before it acts.
struct Seller final : virtual Shared {
    explicit Seller(ServiceContainer& context) : dialogs(context) {}
    void OnClick() {
        ++questions;
        dialogs.Ask({.text = New<PlainText>("Sell it?")});
    }

    Dialogs dialogs;
    int questions = 0;
};

TEST_F(ScreenTest, AnOpenScreenTakesTheKeysFromTheButtonBehindIt) {
    auto button = DialogPanel(AddScreen(), {.width = 400}).Action("Sell");
    auto seller = New<Seller>(services);
    button->onClick.Add(Bind<&Seller::OnClick>(seller.Get()));
    Press("Sell");
    WaitForPanels();
    // The clicked button could still be selected behind the dialog, and Return would then press it
    // again and raise the count to 2.
    Type(KeyCode::Return);
    Run(2);
    EXPECT_EQ(seller->questions, 1);
}

TEST_F(ScreenTest, ADockedPanelShowsWhetherItHoldsItemsAndReturnsHome) {
    auto &home = Add("Home", {400, 400}), &dock = Add("Dock", {400, 400}, {500, 0});
    auto& object = AddImage("Panel", {100, 100}, {30, 20}, Color::white, &home);
    // The neighbour comes after the panel, so index 0 at the end proves that the panel returned to
    // its old place among its siblings and wasn't just appended.
    Add("Neighbour", {10, 10}, {}, &home);
    auto companion = object.AddComponent<Image>();
    companion->SetEnabled(false);
    auto panel = object.AddComponent<DockingPanelView>();
    panel->SetContext(services);
    panel->background = object.GetComponent<Image>();
    panel->companion = companion;
    auto color = [&] { return panel->background->GetColor(); };

    // The panel takes any shared object as an item, and this one serves merely as something to
    // hold.
    Ref<Shared> item = New<PanelTracker>(services);
    panel->OnItemAttached(item);
    EXPECT_EQ(color(), Color::white) << "at home it keeps its colour";
    panel->DockTo(dock.GetTransform());
    EXPECT_EQ(object.GetTransform().Parent(), &dock.GetTransform());
    EXPECT_EQ(color(), GetPaletteColor(panel->filledColor));
    // Attaching null must not count as an item, or the panel would still look filled after the
    // real one is detached.
    panel->OnItemAttached(nullptr);
    panel->OnItemDetached(item);
    EXPECT_EQ(color(), GetPaletteColor(panel->emptyColor));

    panel->OnItemAttached(item);
    // The items must be gone before onReset is called, so that its receiver finds an empty panel.
    panel->onReset = [&] { EXPECT_EQ(panel->CountItems(), 0); };
    panel->ResetPlacement();
    EXPECT_EQ(color(), Color::white);
    EXPECT_EQ(panel->CountItems(), 0);
    EXPECT_EQ(object.GetTransform().Parent(), &home.GetTransform());
    EXPECT_EQ(object.GetTransform().SiblingIndex(), 0);
    EXPECT_EQ(object.GetTransform().LocalPosition(), Vector3(30, 20, 0));
    EXPECT_TRUE(companion->IsEnabled());

    // This is the tracker from the services, not the one used as an item above. A panel is
    // registered with it while shown and no longer once hidden.
    auto& tracker = services.Resolve<PanelTracker>();
    panel->Show(true);
    EXPECT_TRUE(tracker.IsRegistered(*panel));
    panel->Hide(true);
    EXPECT_FALSE(tracker.IsRegistered(*panel));
}

}
}
