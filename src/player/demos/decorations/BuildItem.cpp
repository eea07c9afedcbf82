/*
 * Makes a blocking call out of the library's request: it runs up to ten frames until the item is
 * built, and throws at once if the library returns no item.
 */
#include "player/demos/decorations/BuildItem.h"
#include "engine/scene/World.h"
#include "player/demos/Demos.h"

namespace game {

using namespace engine;

Ref<DressablePart> BuildItem(ModelRequest request) {
    constexpr int MaxFrames = 10;
    request.ready = [](const Ref<ScenePart>& part) { As<PlacedItem>(part)->ApplyPlacement(); };
    auto item = ModelLibrary::GetInstance()->GenerateModel(request);
    for (int frame = 0; frame < MaxFrames && item && !item->IsBuilt(); ++frame) World::Current().RunFrame(DemoFrameSeconds);
    if (!item || !item->IsBuilt()) throw InvalidOperationError(request.key + " has not been built.");
    return item;
}

}
