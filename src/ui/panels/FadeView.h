#pragma once
#include "ui/panels/PanelView.h"

namespace game {

/// Fades its object in and out:
///
///     object.AddComponent<FadeView>()->Show();
class FadeView final : public PanelView {
public:
    // Set before it is first shown
    float seconds = 0.1f;
    float hiddenAlpha = 0;
    bool isDestroyedWhenHidden = false;

protected:
    Ref<ViewTransition> CreateTransition() override { return FadeOfObject(seconds, hiddenAlpha); }
    void OnHidden() override {
        if (isDestroyedWhenHidden) Destroy(Ref(&GetGameObject()));
    }
};

}
