/*
 * Moves and clicks a simulated mouse over a box in front of a camera and compares the messages
 * that the box receives, in order. The recorder gathers their names until Take empties it, so each
 * check covers just the steps since the last one.
 */
#include "engine/physics/PrimitiveColliders.h"
#include "engine/ui/events/ColliderPointer.h"
#include "engine/view/Camera.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

struct MessageRecorder : Component {
    std::string messages;
    void OnMessage(std::string_view name, const std::any& /*value*/) override { messages += std::string(name) + ' '; }
    std::string Take() { return std::exchange(messages, {}); }
};

using ColliderPointerTest = InterfaceTest;

TEST_F(ColliderPointerTest, AColliderHearsThePointerUnlessACanvasHidesIt) {
    auto camera = New<GameObject>("Camera");
    camera->GetTransform().SetPosition({0, 0, -10});
    camera->AddComponent<Camera>();
    auto pointer = camera->AddComponent<ColliderPointer>();
    auto stone = New<GameObject>("Stone");
    stone->AddComponent<BoxCollider>();
    auto recorder = stone->AddComponent<MessageRecorder>();
    Run();

    const Vector2 onStone(960, 540);
    const Vector2 beside(100, 100);
    MoveTo(onStone);
    EXPECT_EQ(recorder->Take(), "PointerEnter ");
    Press();
    Release();
    EXPECT_EQ(recorder->Take(), "PointerPress PointerRelease PointerClick ");
    Press();
    MoveTo(beside);
    Release();
    EXPECT_EQ(recorder->Take(), "PointerPress PointerExit PointerRelease ");

    MoveTo(onStone);
    Press();
    // Switching the component off ends hover and press in pairs, but gives no click.
    pointer->SetEnabled(false);
    EXPECT_EQ(recorder->Take(), "PointerEnter PointerPress PointerExit PointerRelease ");
    pointer->SetEnabled(true);
    AddImage("Panel", {400, 400});
    Run(2);
    recorder->Take();
    // The button is still down from before, so it has to come up before a new press.
    Release();
    Press();
    EXPECT_EQ(recorder->Take(), "");
}

}
