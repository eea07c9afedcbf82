#include "Allocations.h"
#include "Ratio.h"
#include "api/IGameControls.h"
#include "core/ServiceContainer.h"
#include "core/values/TimestampProvider.h"
#include "engine/graphics/GraphicsSystem.h"
#include "genome/BredName.h"
#include "modules/fish/Fish.h"
#include "player/AppRoot.h"
#include "scenes/game/GameScene.h"
#include "scenes/pictures/IdentityRefEntry.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "state/slots/GameStateService.h"
#include "support/TempFolder.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/screens/breeding/PairWorkshopScreen.h"
#include "ui/screens/details/TankDetailsScreen.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/service/UiService.h"
#include "water/parameters/ParameterKinds.h"

using namespace game;
using namespace engine;

/// Screens of the whole program, whose canvas isn't drawn. Fish are portrayed.
namespace {

/// The game's own time stands still.
struct StoppedClock final : TimestampProvider {
    Timestamp Now() const override { return start; }
    Timestamp start = TimestampProvider::Now();
};

struct Program {
    Program() {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        world.drawMode = DrawMode::OnRequest;
        CreateGameScene(services, RenderQuality::Small);
        AppRoot::Create(services, StartUp::ServicesOnly, GameContent::Scene, Interface::Screens);
        services.Register<TimestampProvider>(New<StoppedClock>());
        auto& games = services.Resolve<IGameStateService>();
        games.NewGame(OpeningScreen::Skip);
        game = games.CurrentGameState();
        screens = services.Resolve<UiService>().screens;
    }
    template <class Screen> Screen& Open(const Ref<ScreenRequest>& request) {
        screens->Open(request);
        world.RunFrames(60, FrameSeconds);
        return *screens->Find<Screen>();
    }
    void RunFrame() { world.RunFrame(FrameSeconds); }

    static constexpr float FrameSeconds = 1 / 60.0f;
    TempFolder folder;
    ServiceContainer services;
    World world{Application::Below(folder.path)};
    Ref<IGameState> game;
    Ref<UiManager> screens;
};

/// Steps through four brothers and sisters that nobody has seen yet.
void StepToTheNextChild(benchmark::State& state) {
    constexpr int Steps = 4;
    Program program;
    auto& game = program.game;
    auto& composer = *program.Open<PairWorkshopScreen>(New<PairWorkshopRequest>(*game)).composer;
    int series = 0;
    auto child = [&](int position) {
        const BredName name{"MoonAngel", "SilkFighter", series * (Steps + 1) + position};
        return game->FindBredSpeciesLink({IdentityKind::BredSpecies, name.ToText()});
    };

    auto step = [&] {
        composer.Compose(child(0));
        for (int i = 0; i < Steps; ++i) {
            composer.child->picture->nextButton->onClick.Raise();
            program.RunFrame();
        }
        ++series;
    };
    const auto tank = program.services.Resolve<IGameControls>().GetReferenceShape();
    Ref<IdentityRefEntry> portrait;
    auto breed = [&] {
        child(0)->GetOrCreate();   // the page tells its length before the first step
        for (int i = 1; i <= Steps; ++i) {
            auto fish = New<Fish>(game, FishSeed::Of(child(i), 0, tank), tank);
            if (!portrait) portrait = New<IdentityRefEntry>(*fish);
            portrait->Build(*fish);
            program.RunFrame();
        }
        ++series;
    };
    MeasureBeside(state, "breeding and portraying them alone", step, breed);
}
BENCHMARK(StepToTheNextChild)->MinTime(2)->UseRealTime()->Unit(benchmark::kMillisecond);

/// All values of the water change. The frames in which none does must not allocate.
void RefreshDetails(benchmark::State& state) {
    Program program;
    auto tank = StartingTanks::GiveCopy(program.game, TankDesigns::Planted);
    auto& details = program.Open<TankDetailsScreen>(New<TankDetailsRequest>(tank, DetailsPage::Water));

    constexpr int IdleFrames = 100;
    program.world.RunFrames(2 * IdleFrames, Program::FrameSeconds);   // the new tank's water has settled
    const auto before = allocations;
    for (int frame = 0; frame < IdleFrames; ++frame) program.RunFrame();
    const auto idleAllocations = double(allocations - before) / IdleFrames;

    auto& water = tank->GetEquipment().GetWaterBody();
    bool isHigh = false;
    auto change = [&] {
        isHigh = !isHigh;
        for (auto kind : ParameterKinds::ListedWithoutNone()) water.Parameter(kind).SetValue(isHigh ? 0.5 : 0.4);
    };
    auto refresh = [&] {
        change();
        tank->GetEquipment().PublishChange({});
        details.LateUpdate();
        details.values->LateUpdate();
    };
    const Ref<IQuantitySource> source = New<TankQuantitySource>(tank);
    auto read = [&] {
        change();
        for (auto& gauge : details.values->gauges) {
            auto kind = gauge->GetKind();
            benchmark::DoNotOptimize(source->Format(kind, source->GetValue(kind), false, 1)->GetString());
            benchmark::DoNotOptimize(source->GetUnitText(kind)->GetString());
        }
    };
    MeasureBeside(state, "reading the same values as texts", refresh, read);
    state.counters["allocations in an idle frame"] = idleAllocations;
}
BENCHMARK(RefreshDetails)->MinTime(1)->UseRealTime()->Unit(benchmark::kMicrosecond);

}
