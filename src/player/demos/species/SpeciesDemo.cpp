/*
 * Renders still portraits of fish and writes three sheets: the registered species, two parents
 * with some of their children, and three species from several sides. SetUpStudio has to run first,
 * since it adds the stocks and sets the thumbnail size that the portraits use. Each sheet is then
 * filled cell by cell through AddPortrait, which builds one fish, renders it, blends it into the
 * sheet and cleans up before the next.
 */
#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/scene/World.h"
#include "genome/species/SpeciesStock.h"
#include "player/demos/Demos.h"
#include "player/demos/species/PortraitSheet.h"
#include "rendering/stock/RenderStock.h"
#include <cstdio>
#include <optional>

namespace game {

using namespace engine;

namespace {

constexpr int Columns = 4;
// Wider and higher than a portrait of 440 pixels, which leaves 60 pixels between neighbours in a
// row and 20 between rows.
constexpr Vector2 Cell{500, 460};
constexpr int PortraitSide = 440;
constexpr float ModelSize = 20;
constexpr const char* FirstParent = "EmberClown";
constexpr const char* SecondParent = "SilkFighter";
/// Of their twelve children the four that lie in the middle, between two that are nearer to each parent.
constexpr std::array Variants{0, 3, 4, 5, 6, 7, 8, 11};

/// Each fish gets textures of about its portrait's size, however large its species is.
void SetUpStudio() {
    World::Current().drawMode = DrawMode::OnRequest;
    auto& profile = RenderStock::AddToScene()->Profile();
    profile.textureDetail.smallDesignSize = Mathf::Infinity;
    profile.thumbnails.size = PortraitSide;
    CreatureStock::AddToScene();
    SpeciesStock::AddToScene();
}

/// The flank, turned a little towards the viewer; a flat fish from above.
Quaternion BestView(const FishDesign& design) {
    return design.IsWiderThanTall() ? Quaternion::Euler(-50, 0, 0) * Quaternion::Euler(0, -20, 0) : Quaternion::Euler(0, -14, 0);
}

/// Cells count in reading order.
void AddPortrait(PortraitSheet& sheet, std::string_view name, int cell, std::optional<Quaternion> view = {}) {
    auto design = FishDesignRegistry::Instance()->FindByName(name);
    auto fish = CreatureFactory::BuildCreature(design, 0, ModelSize);
    fish->ApplyFixedPose();
    // BestView is evaluated even if a view is passed, so the name has to lead to a design in
    // either case.
    auto portrait = Thumbnails::RenderModelThumbnail(fish, view.value_or(BestView(*design)));
    // Cell 6 gives row 1 and column 2; the added halves move to the middle of the cell, so its
    // centre is at (1250, 690).
    auto [row, column] = std::div(cell, Columns);
    sheet.Add(*portrait, Vector2::Scale({float(column) + 0.5f, float(row) + 0.5f}, Cell));
    // Add has already blended the pixels into the sheet, so the portrait is no longer needed.
    Object::Destroy(portrait);
    World::Current().RunFrame(0.02f);   // frees the fish
}

PortraitSheet EmptySheet(int rows = 3) { return {int(Columns * Cell.x), int(float(rows) * Cell.y)}; }

void DrawSpecies() {
    const auto names = FishDesignRegistry::Instance()->GetAll();
    // Rounds up, so that a last row that is only partly filled still gets its space: 9 names need
    // (9 + 3) / 4 = 3 rows.
    auto sheet = EmptySheet((int(names.size()) + Columns - 1) / Columns);
    int index = 0;
    for (const auto& name : names) {
        AddPortrait(sheet, name, index);
        ++index;
        std::printf("%-15s%s", name.c_str(), index % Columns == 0 ? "\n" : "");
    }
    sheet.Write(DemoFolder() / "species.png");
    // A full last row has already ended its line in the loop.
    if (index % Columns != 0) std::puts("");
    std::puts("They swim in this order in build/demos/species.png.");
}

void DrawFamily() {
    auto sheet = EmptySheet();
    // Cells 1 and 2 are the middle of the top row; its corners stay empty.
    AddPortrait(sheet, FirstParent, 1);
    AddPortrait(sheet, SecondParent, 2);
    int index = 0;
    for (int variant : Variants) {
        // A child is looked up by name like any other species. The eight start at cell 4 and fill
        // the two rows below their parents.
        AddPortrait(sheet, BredName{FirstParent, SecondParent, variant}.ToText(), Columns + index);
        ++index;
    }
    sheet.Write(DemoFolder() / "family.png");
    std::printf("%s and %s are above %d of their children in build/demos/family.png.\n", FirstParent, SecondParent, index);
}

/// Three species as they pass a viewer.
void DrawAllRound() {
    const std::array views{Quaternion::Euler(0, -52, 0),                                  // from ahead
                           Quaternion::Euler(0, -86, 0),                                  // face on
                           Quaternion::Euler(-55, 0, 0) * Quaternion::Euler(0, -14, 0),   // from above
                           Quaternion::Euler(40, 0, 0) * Quaternion::Euler(0, -25, 0)};   // from below
    // One species must fill exactly one row, because the cells below are simply counted on.
    static_assert(std::tuple_size_v<decltype(views)> == Columns);
    auto sheet = EmptySheet();
    int cell = 0;
    for (auto name : {FirstParent, "SapphireTang", SecondParent})
        for (auto& view : views) {
            AddPortrait(sheet, name, cell, view);
            ++cell;
        }
    sheet.Write(DemoFolder() / "all-round.png");
    std::puts("Three species from ahead, from above and from below are in build/demos/all-round.png.");
}

}

void PlaySpeciesDemo(ServiceContainer& /*services*/) {
    SetUpStudio();
    DrawSpecies();
    DrawFamily();
    DrawAllRound();
}

}
