#include "support/ScreenTest.h"
#include "ui/kit/AnchorPoint.h"
#include "ui/panels/FadeView.h"

using namespace engine;

namespace game {
namespace {

TEST_F(ScreenTest, AFadingObjectCanGoForGood) {
    auto& object = Add("Hint", {100, 20});
    auto view = object.AddComponent<FadeView>();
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

TEST_F(ScreenTest, WhatOpensBesideAViewStaysOnTheScreen) {
    auto& view = Add("View", {100, 20});
    auto& list = *Add("List", {300, 200}).GetComponent<RectTransform>();
    EXPECT_EQ((AnchorPoint{50, 10}.PlaceRect(view.GetTransform(), list, {300, 200}) -
               AnchorPoint{}.PlaceRect(view.GetTransform(), list, {300, 200})),
              Vector2(50, 10));
    AnchorPoint{5000, -5000}.PlaceRect(view.GetTransform(), list, {300, 200});
    auto corners = list.GetWorldCorners();
    auto screen = canvasObject->GetComponent<RectTransform>()->GetWorldCorners();
    EXPECT_EQ(corners[0].y, screen[0].y);
    EXPECT_EQ(corners[2].x, screen[2].x);
}

}
}
