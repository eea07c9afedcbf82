/*
 * Walks through the registered stock models and checks that each can really be built. A definition
 * must have a unique name, a matching text key, an icon that shows something and at least one
 * asset. Each asset is then loaded and handed to a generator of the definition's kind.
 */
#include "engine/assets/loading/Addressables.h"
#include "models/stock/GeneratedModels.h"
#include "support/ModelTest.h"
#include <set>

using namespace engine;
using namespace game;

namespace {

using GeneratedModels = ModelTest;

TEST_F(GeneratedModels, EachHasItsOwnKeyAnIconAndAssetsThatItsGeneratorTakes) {
    std::set<std::string> keys;
    for (auto& definition : RegisterGeneratedModels(16, 16)) {
        SCOPED_TRACE(definition->name);
        // `insert` reports false when the name is already in the set.
        EXPECT_TRUE(keys.insert(definition->name).second);
        EXPECT_EQ(definition->nameKey, "DecorationModel." + definition->name);
        auto icon = As<Texture2D>(definition->icon)->GetPixels();
        EXPECT_TRUE(std::ranges::any_of(icon, [](auto& pixel) { return pixel.a > 0.5f; }));
        EXPECT_FALSE(definition->assets.empty());
        for (auto& address : definition->assets) {
            auto handle = Addressables::LoadAssetAsync<GeneratedModelAsset>(address);
            // The load is asynchronous, so a frame has to pass before the result is read.
            world.RunFrame(0.02f);
            auto look = handle.Result();
            ASSERT_TRUE(look) << address;
            EXPECT_TRUE(look->firstLayer.colours && look->firstLayer.normals) << address;
            auto generator = ProceduralGenerator::Create(*definition, look, definition->minSize, 1);
            ASSERT_TRUE(generator) << "GeneratorKind " << int(definition->kind) << " has no row in models/kinds/Kinds.cpp.";
            // Second textures are optional, but where they exist both must be there.
            if (auto& leaves = generator->SecondTextures()) EXPECT_TRUE(leaves->colours && leaves->normals) << address;
            Addressables::Release(handle);
        }
    }
}

}
