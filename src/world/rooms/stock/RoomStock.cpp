/*
 * Makes the built-in rooms available to the game. AddToScene sets up the materials, describes each
 * room of the table and hands the descriptions to a new RoomRegistry. Stands and views are filled
 * in at once, whereas pictures and assets are functions that paint and bake when they are called.
 */
#include "world/rooms/stock/RoomStock.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/scene/World.h"
#include "rendering/RenderManager.h"
#include "world/rooms/RoomRegistry.h"
#include "world/rooms/stock/RoomBaking.h"
#include "world/rooms/stock/RoomPlans.h"
#include <array>

namespace game::RoomStock {

using namespace engine;

namespace {

struct RoomFacts {
    const char* key;
    RoomPlan (*plan)();
    // In the order of the plan's stands. A third stand in a plan would make at() throw.
    std::array<const char*, 2> standNameKeys;
};

constexpr RoomFacts Rooms[] = {
    {"Lounge", RoomPlans::Lounge, {"RoomModel.LoungeSideboard", "RoomModel.LoungeBase"}},
    {"Library", RoomPlans::Library, {"RoomModel.LibraryCabinet", "RoomModel.LibraryBase"}},
};
constexpr RoomBaking::Detail FullDetail{.textureSize = 256, .lightSpacing = 5, .pictureSize = 96};
constexpr RoomBaking::Detail SmallDetail{.textureSize = 8, .lightSpacing = 80, .pictureSize = 16};

// The functions keep copies of `facts` and `detail` but build the plan anew on each call. It must
// come out the same each time, or the stands stored here wouldn't fit what is drawn.
Ref<RoomDescription> Describe(const RoomFacts& facts, const RoomBaking::Detail& detail) {
    auto plan = facts.plan();
    auto room = New<RoomDescription>();
    room->name = facts.key;
    room->stands = plan.stands;
    room->views = plan.views;
    room->assetAddress = std::string("rooms/") + facts.key;
    for (int stand = 0; stand < int(plan.stands.size()); ++stand) {
        room->stands[stand].nameKey = facts.standNameKeys.at(stand);
        room->pictures.emplace_back([=] { return RoomBaking::PaintPicture(facts.plan(), stand, detail); });
    }
    Addressables::Register(room->assetAddress, [=] { return RoomBaking::BakeAsset(facts.plan(), detail); });
    return room;
}

}

// Returns early while a registry exists, so that a repeated call adds no second set of rooms.
void AddToScene(RenderQuality quality) {
    if (RoomRegistry::Instance()) return;
    auto materials = RenderManager::Instance();
    materials->roomMaterialTemplate = New<Material>(Shader::Find(Shaders::Room));
    materials->roomExtraMaterial = New<Material>(Shader::Find(Shaders::Outdoors));
    materials->outdoorsMaterial = New<Material>(Shader::Find(Shaders::Outdoors));
    materials->shadeProjectorMaterial = New<Material>(Shader::Find(Shaders::ShadeProjector));

    std::vector<RoomRegistry::Entry> entries;
    for (auto& facts : Rooms) entries.push_back({facts.key, Describe(facts, quality == RenderQuality::Full ? FullDetail : SmallDetail)});
    New<GameObject>("Rooms")->AddComponent<RoomRegistry>(std::move(entries));
}

}
