#pragma once
#include "engine/scene/GameObject.h"
#include "player/demos/seabed/Knocker.h"

namespace game {

/// Drops a chain and some stones from above the picture: at its start, and again whenever D is pressed.
class Dropper final : public engine::Component {
public:
    static constexpr int Stones = 11;
    static constexpr int Links = 26;

    void Start() override { Drop(); }
    void Update() override;

private:
    void Drop();
    void DropStone(int index, float height);
    void DropChain();

    const Ref<engine::AudioClip> knock_ = Knocker::MakeClip();
    Ref<engine::GameObject> load_;   ///< the parent of what was dropped last
    bool keyWasHeld_ = false;
};

}
