#include "content/DefinitionRegistry.h"
#include "engine/scene/World.h"
#include "modules/fish/SpeciesSet.h"
#include "state/stages/StatePart.h"
#include "support/Damaged.h"
#include "support/GameRun.h"
#include "support/StoredBytes.h"
#include "support/TempFolder.h"
#include <cstdlib>

using namespace game;

namespace {

struct Games {
    Games() {
        for (auto kind : AllGameKinds) {
            run.Begin(kind);
            run.AddStockedTank()->GetEquipment().AdvanceStep(TimeSpanKind::Hour);
            run.game->GetSpeciesSet().Add(run.Bred(1));
            run.game->GetKindPart().SelectStage(StageKind::Tank, false);
            files.push_back(Save(*run.game));
        }
    }
    Bytes Save(GameState& game) { return WriteToBytes(run.services, game.CreateSnapshot()); }

    /// Returns null for a file that is refused.
    Ref<GameState> Load(std::span<const std::uint8_t> file) {
        auto load = [&] {
            auto game = GameState::Restore(run.services, DataReader(run.services, file).ReadObject<GameStateSnapshot>(), SaveSlot::Main);
            game->GetIdentifiedRecord().RestoreSavedStates();
            game->GetIdentifiedRecord().ApplyNames();
            return game;
        };
        return AttemptValue(0, load).ValueOr({});
    }

    /// Whatever loads must be saved and loaded again.
    void Check(std::span<const std::uint8_t> file) {
        if (auto game = Load(file); game && !Load(Save(*game))) std::abort();
        run.scheduler->RunAll();
    }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    GameRun run{folder.path};
    std::vector<Bytes> files;   ///< a played game of each kind
};

}

/// The input is read as a decoded game, and also as damage to the game that its first byte chooses.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static Games games;
    games.Check({data, size});
    if (size > 0) games.Check(Damaged(games.files[data[0] % games.files.size()], {data + 1, size - 1}));
    return 0;
}
