/*
 * Builds the simplifier's panel around a globe prefab and operates it by keys, calls and buttons.
 * It switches to the wireframe, simplifies the model over several frames, selects the second
 * entry, hides the content and quits.
 */
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "geometry/GlobeMesh.h"
#include "support/ScreenTest.h"
#include "ui/panels/SimplifierPanel.h"

using namespace engine;

namespace game {
namespace {

TEST_F(ScreenTest, TheSimplifiersPanelReducesWhatItShows) {
    auto globe = New<Prefab>("Globe", [](GameObject& object) {
        object.AddComponent<MeshFilter>()->sharedMesh = GlobeMesh().ToMesh();
        object.AddComponent<MeshRenderer>()->sharedMaterials = {
            MaterialOf("@pass 0 P\n@vertex\nvoid main() {}\n@fragment\nvoid main() {}")};
        object.AddComponent<MeshSimplifierNode>()->Prepare();
    });
    auto& object = Add("Panel", {});
    // The panel stays inactive until its entries and wireframe material are set, since it needs
    // them when it starts.
    object.SetActive(false);
    auto panel = SimplifierPanel::Build(object);
    panel->entries = {{.model = globe}, {.model = globe, .description = "The same again"}};
    panel->wireframeMaterial = New<Material>(globe->Instantiate()->GetComponent<MeshRenderer>()->sharedMaterials[0]->GetShader());
    object.SetActive(true);
    Run(2);

    auto model = panel->GetModel();
    auto before = model->CountSourceVertices();
    Type(KeyCode::W);
    EXPECT_EQ(model->GetGameObject().GetComponent<Renderer>()->sharedMaterials[0], panel->wireframeMaterial);
    panel->Simplify(0.5f);
    // The limit of 200 frames turns work that never ends into a failure instead of a hanging test.
    for (int frame = 0; frame < 200 && panel->IsBusy(); ++frame) Run();
    EXPECT_FALSE(panel->IsBusy());
    // Half is asked for, but anything below three quarters passes, so the test doesn't depend on
    // an exact count.
    EXPECT_LT(model->CountGeneratedVertices(), before * 3 / 4);
    panel->Select(1);
    EXPECT_TRUE(IsShown("The same again"));
    Type(KeyCode::F1);
    EXPECT_FALSE(panel->content->IsActiveSelf());
    Press("Quit");
    EXPECT_TRUE(World::Current().application.isQuitting);
}

}
}
