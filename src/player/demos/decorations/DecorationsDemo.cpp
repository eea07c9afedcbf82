/*
 * Shows the decorations in two ways: lying in a furnished tank, and as a sheet of single models.
 * `PlayDecorationsDemo` loads the tank first, because the model sheet needs a world too. Each part
 * writes a picture and prints a table that goes with it.
 */
#include "core/texts/LocalizedText.h"
#include "engine/graphics/GraphicsSystem.h"
#include "player/demos/Demos.h"
#include "player/demos/decorations/Aquascape.h"
#include "player/demos/decorations/ModelSheet.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr CameraOrbitState CloseToTheGlass = {.distance = 112, .yaw = 180, .pitch = 4, .pivot = {0, -0.5f, 0}};

// A generator's definition goes first, and then the variant makes no difference to the name.
// Otherwise the definition comes from the variant. The result is used unchecked, so the key has to
// be known to the library.
std::string NameOf(std::string_view key, int variant, ServiceContainer& services) {
    auto library = ModelLibrary::GetInstance();
    Ref<ModelDefinition> definition = library->TryGetGeneratorDefinition(key);
    if (!definition) definition = library->PickVariantDefinition(key, variant);
    return LocalizedText::Create(definition->nameKey, services)->GetString();
}

void DrawTank(SceneHost& host, ServiceContainer& services) {
    std::printf("%-16s%5s%7s%7s%7s%7s\n", "Came to rest", "cm", "x", "y", "z", "tilt");
    for (auto& [key, variant, item] : Aquascape::DropItems(host)) {
        auto [x, y, z] = item->GetPosition();
        // The angle between the item's upright axis and the world's, so a turn about the upright
        // axis doesn't count: 0 is upright, 180 upside down.
        auto tilt = Vector3::Angle(item->GetTransform().Up(), Vector3::up);
        std::printf("%-16s%5.0f%7.1f%7.1f%7.1f%6.0f°\n", NameOf(key, variant, services).c_str(), item->Size(), x, y, z, tilt);
    }
    Aquascape::PlantGround(host);
    host.GetWorld().GetCameraRig().SetOrbitState(CloseToTheGlass);
    World::Current().RunFrames(60, DemoFrameSeconds);   // the pump's waves spread
    WriteDemoPicture("decorations-tank.png");
    std::puts("They lie on the ground inside the glass in build/demos/decorations-tank.png.");
}

void DrawModels(ServiceContainer& services) {
    auto library = ModelLibrary::GetInstance();
    auto keys = library->GetModelKeys();
    // Filtering comes before both the sheet and the list, which keeps the printed names in step
    // with the pictures.
    std::erase_if(keys, [&](auto& key) { return ModelLibrary::IsBubblesKey(key) || library->HasRiggedDefinition(key); });
    WriteModelSheet(keys, DemoFolder() / "decorations.png");
    int index = 0;
    for (auto& key : keys) {
        ++index;
        std::printf("%-16s%s", NameOf(key, 0, services).c_str(), index % ModelsInRow == 0 ? "\n" : "");
    }
    // Ends a row that isn't full: seven names leave one in the last row, and no line break has
    // followed it yet.
    if (index % ModelsInRow != 0) std::puts("");
    std::puts("Three variants of each stand in this order in build/demos/decorations.png.");
}

}

void PlayDecorationsDemo(ServiceContainer& services) {
    World::Current().drawMode = DrawMode::OnRequest;
    GraphicsSystem::Current().ResizeScreen(1920, 1080);
    auto tank = New<DemoTank>(Aquascape::Look);
    tank->ShowInNewWorld();
    auto& host = tank->RunUntilShown();
    DrawTank(host, services);
    DrawModels(services);
}

}
