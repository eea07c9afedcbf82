#include "Ratio.h"
#include "dives/StillDiveDriver.h"
#include "dives/stock/DiveStock.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/items/ModelObject.h"
#include "world/items/RiggedModelObject.h"
#include "world/manager/WorldOptions.h"

using namespace engine;
using namespace game;

/// Building a dive site, beside generating the same models alone. Both sides bake the models' textures, and load their assets again.
/// The ratio is what ground, drops, dressing, shoals and reflection probes add.
namespace {

struct Stage {
    Stage() {
        world.drawMode = DrawMode::OnRequest;
        world.log.SetPrinted(false);
        manager = CreateWorld(shell);
        DiveStock::AddTo(*manager);
        manager->Options().ApplyDefaultOptions();
    }
    void RunFrame() {
        world.RunFrame(0.02f);
        shell->Advance();
    }

    void BuildSite(int kind) {
        manager->ShowDiveSite(New<StillDiveDriver>(kind));
        while (!manager->CurrentHost() || !manager->CurrentHost()->AllPartsReady()) RunFrame();
    }
    void LeaveSite() {
        manager->ShowSource({});
        RunFrame();
    }

    void Generate(const std::vector<ModelRequest>& models) {
        auto pending = models.size();
        std::vector<Ref<DressablePart>> items;
        for (auto request : models) {
            request.ready = [&](const Ref<ScenePart>& part) {
                part->GetGameObject().SetActive(false);   // they all lie in one place, and would collide
                --pending;
            };
            items.push_back(ModelLibrary::GetInstance()->GenerateModel(std::move(request)));
        }
        while (pending > 0) RunFrame();
        for (auto& item : items) Object::Destroy(&item->GetGameObject());
        RunFrame();
    }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<PlainShell> shell = New<PlainShell>();
    Ref<WorldManager> manager;
};

/// A model's scene object is named after its key, with a word before it for a plant and its variant behind it for a prepared model.
template <class Model> void ListModels(std::vector<ModelRequest>& models) {
    for (auto& model : FindObjectsOfType<Model>()) {
        auto name = model->GetGameObject().name;
        name.erase(0, name.find(' ') + 1);
        models.push_back(
            {.variant = model->GetVariant(), .size = model->Size(), .key = name.substr(0, name.find(ModelNames::VariantSeparator))});
    }
}

/// The argument is the site's kind.
void BuildDiveSite(benchmark::State& state) {
    Stage stage;
    auto kind = int(state.range(0));
    std::vector<ModelRequest> models;
    stage.BuildSite(kind);   // also compiles the shaders
    ListModels<ModelObject>(models);
    ListModels<RiggedModelObject>(models);
    stage.LeaveSite();

    auto build = [&] {
        stage.BuildSite(kind);
        stage.LeaveSite();
    };
    MeasureBeside(state, "its models alone", build, [&] { stage.Generate(models); });
}
BENCHMARK(BuildDiveSite)->Arg(0)->Arg(4)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

}
