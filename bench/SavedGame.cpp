#include "Ratio.h"
#include "content/DefinitionRegistry.h"
#include "engine/scene/World.h"
#include "support/GameRun.h"
#include "support/StoredBytes.h"
#include "support/TempFolder.h"

using namespace game;

namespace {

constexpr int TankCount = 10, FishCount = 20, PlantCount = 20, Days = 7;

/// A game of ten stocked tanks that have lived for a week. The disk is left out of the measurements.
struct StockedGame {
    StockedGame() {
        run.Begin(GameKind::Simulation);
        run.game->GetTankSet().ReplaceAll({});
        for (int count = 0; count < TankCount; ++count) Stock(*run.AddStockedTank());
        run.game->SelectDefaultTarget(TargetNotice::Silent);
        run.scheduler->RunAll();
        plain = WriteToBytes(run.services, run.game->CreateSnapshot());
        file = Save();
    }
    void Stock(ITank& tank) {
        for (int count = 0; count < FishCount; ++count) tank.GetFish().AddUnchecked(run.NewRecord<FishModule>(tank));
        for (int count = 0; count < PlantCount; ++count) tank.GetDecorations().AddUnchecked(run.NewRecord<DecorationModule>(tank));
        for (int day = 0; day < Days; ++day) tank.GetEquipment().AdvanceStep(TimeSpanKind::Day);
    }

    Bytes Save() { return serializer.SerializeToBytes(run.game->CreateSnapshot()).Value(); }
    GameStateSnapshot Read() { return serializer.DeserializeFromBytes<GameStateSnapshot>(file).Value(); }

    // The codec's functions are single calls of zlib and OpenSSL.
    Bytes Encode() const {
        Bytes encoded;
        codec::Compress(plain, encoded);
        codec::Encipher(encoded, 0, DataCodecSettings::DefaultKey, {});
        return encoded;
    }
    codec::DecodedBytes Decode(const Bytes& encoded) const {
        return codec::Decompress(codec::Decipher(encoded, DataCodecSettings::DefaultKey, {}), plain.size());
    }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    GameRun run{folder.path};
    Serializer serializer{run.services, StreamMode::CompressedEnciphered};
    Bytes plain, file;
};

/// From the running game to the bytes of its file.
void SaveGame(benchmark::State& state) {
    StockedGame game;
    MeasureBeside(
        state, "zlib and OpenSSL", [&] { benchmark::DoNotOptimize(game.Save()); }, [&] { benchmark::DoNotOptimize(game.Encode()); });
    state.counters["bytes"] = double(game.plain.size());
}
BENCHMARK(SaveGame)->Unit(benchmark::kMillisecond);

void MeasureBesideDecoding(benchmark::State& state, auto load) {
    StockedGame game;
    const auto encoded = game.Encode();
    MeasureBeside(
        state, "zlib and OpenSSL", [&] { benchmark::DoNotOptimize(load(game)); }, [&] { benchmark::DoNotOptimize(game.Decode(encoded)); });
}

/// From the bytes to the snapshot, as the survey of the slots does.
void ReadGame(benchmark::State& state) {
    MeasureBesideDecoding(state, [](StockedGame& game) { return game.Read(); });
}
BENCHMARK(ReadGame)->Unit(benchmark::kMillisecond);

/// From the bytes to a game that can be played. Includes freeing it again.
void LoadGame(benchmark::State& state) {
    MeasureBesideDecoding(state, [](StockedGame& game) {
        auto loaded = GameState::Restore(game.run.services, game.Read(), SaveSlot::Main);
        game.run.scheduler->RunAll();
        return loaded;
    });
}
BENCHMARK(LoadGame)->Unit(benchmark::kMillisecond);

}
