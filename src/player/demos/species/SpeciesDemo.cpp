#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/scene/World.h"
#include "genome/species/SpeciesStock.h"
#include "player/demos/Demos.h"
#include "player/demos/species/PortraitSheet.h"
#include "rendering/stock/RenderStock.h"
#include <cstdio>
#include <sstream>

namespace game {

using namespace engine;

namespace {

constexpr int Columns = 4;
constexpr int Rows = 3;
constexpr Vector2 Cell{500, 460};
constexpr int PortraitSide = 440;
constexpr float ModelSize = 20;
std::string Mother = "SapphireTang";
std::string Father = "VeilGuppy";

/// Each fish gets textures of about its portrait's size, however large its species is.
void SetUpStudio() {
    World::Current().drawMode = DrawMode::OnRequest;
    auto& profile = RenderStock::AddToScene()->Profile();
    profile.textureDetail.smallDesignSize = Mathf::Infinity;
    profile.thumbnails.size = PortraitSide;
    CreatureStock::AddToScene();
    SpeciesStock::AddToScene();
}

/// Shows the flank, turned a little towards the viewer; a flat fish from above. The place counts in cells.
void AddPortrait(PortraitSheet& sheet, std::string_view name, float column, float row) {
    auto design = FishDesignRegistry::Instance()->FindByName(name);
    auto fish = CreatureFactory::BuildCreature(design, 0, ModelSize);
    fish->ApplyFixedPose();
    auto rotation = design->IsWiderThanTall() ? Quaternion::Euler(-50, 0, 0) * Quaternion::Euler(0, -20, 0) : Quaternion::Euler(0, -14, 0);
    auto portrait = Thumbnails::RenderModelThumbnail(fish, rotation);
    sheet.Add(*portrait, Vector2::Scale({column + 0.5f, row + 0.5f}, Cell));
    Object::Destroy(portrait);
    World::Current().RunFrame(0.02f);   // frees the fish
}

PortraitSheet EmptySheet() { return {int(Columns * Cell.x), int(Rows * Cell.y)}; }

void DrawSpecies() {
    auto sheet = EmptySheet();
    int index = 0;
    for (const auto& name : FishDesignRegistry::Instance()->GetAll()) {
        AddPortrait(sheet, name, float(index % Columns), float(index / Columns));
        ++index;
        std::printf("%-15s%s", name.c_str(), index % Columns == 0 ? "\n" : "");
    }
    sheet.Write(DemoFolder() / "species.png");
    std::puts("They swim in this order in build/demos/species.png.");
}

void DrawFamily() {
    auto sheet = EmptySheet();
    AddPortrait(sheet, Mother, 1, 0);
    AddPortrait(sheet, Father, 2, 0);
    int index = 0;
    for (int variant : {0, 1, 3, 4, 7, 9, 10, 11}) {
        AddPortrait(sheet, BredName{Mother, Father, variant}.ToText(), float(index % Columns), float(1 + index / Columns));
        ++index;
    }
    sheet.Write(DemoFolder() / "family.png");
    std::printf("%s and %s are above %d of their children in build/demos/family.png.\n", Mother.c_str(), Father.c_str(), index);
}

}

void PlaySpeciesDemo(ServiceContainer& /*services*/) {
    SetUpStudio();
    if (auto names = getenv("SP")) {  // TEMP
        std::istringstream in(names); std::vector<std::string> all; for (std::string n; in >> n;) all.push_back(n);
        int cols = all.size() <= 4 ? 2 : all.size() <= 6 ? 3 : 4; int side = 2000 / cols; int rows = (int(all.size()) + cols - 1) / cols;
        RenderManager::Instance()->Profile().thumbnails.size = side - 30;
        PortraitSheet sheet(2000, int(side * 0.92f * rows));
        for (int i = 0; i < int(all.size()); ++i) AddPortrait(sheet, all[i], (i % cols + 0.5f) * side / 500 - 0.5f, (i / cols + 0.5f) * side / 500 - 0.5f);
        sheet.Write("/tmp/sp.png");
        return;
    }
    DrawSpecies();
    DrawFamily();
}

}
