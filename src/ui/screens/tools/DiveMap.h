#pragma once
#include "api/SceneViewValues.h"
#include "core/ContextBehaviour.h"
#include "ui/kit/Box.h"

namespace game {

/// The diver's site from above, with the diver, and with what is still to be scanned. It follows the scene by itself.
class DiveMapView final : public ContextBehaviour {
public:
    static Ref<DiveMapView> AddTo(const Box& at);

    void OnEnable() override { Show(); }
    void Update() override;

private:
    void Show();
    void ShowThings(const std::vector<engine::Vector2>& places);

    DiveMap shown_;
    Ref<engine::RawImage> ground_;
    Ref<engine::RectTransform> diver_;   ///< its anchors are the diver's place
    std::vector<Ref<engine::RectTransform>> things_;
};

}
