#include "Ratio.h"
#include "modules/walls/WallBackground.h"
#include "persistence/files/FileOps.h"
#include "persistence/payloads/TextureCodec.h"
#include "support/FakeAppServices.h"
#include "support/FakeGameStates.h"
#include "support/FakePictureServices.h"
#include "support/GameFixture.h"
#include "support/QueuedScheduler.h"
#include "support/TempFolder.h"
#include <fstream>

using namespace game;

namespace {

struct Service : FakeRecordService<IWallBackgroundService> {
    void SetFirstColour(engine::Color32) override {}
    void SetSecondColour(engine::Color32) override {}
    void OnCoatingChanged(IWallCoatingService*, IWallCoatingService*) override {}
    void OnPictureChanged(AssetSlotLoader&) override {}
    WaterEffect ComputeWaterEffect() const override { return {}; }
};

/// A wall whose picture is saved in a temporary folder.
struct PictureFixture : GameFixture {
    explicit PictureFixture(float side) {
        services.Register<IAppServices>(New<FakeAppServices>(temporary.path));
        services.Register<IActionScheduler>(New<QueuedScheduler>());
        services.Register<ICaptureService>(New<FakeCapture>());
        services.Register<IGameStateService>(New<FakeGameStates>());
        auto entry = AddContent<WallBackgroundModule, Service>()->Put("photo");
        entry->kind = WallBackgroundKind::Picture;
        wall = New<WallBackground>(game, WallBackgroundSeed::Of(LinkTo(entry), 0, {}));
        // Both sides need the saved file, so a failed capture ends the run here.
        wall->PictureSlot()->CaptureAndSave({}, {0, 0, side, side}).ThrowIfFailed();
    }

    // Declared before wall, so the folder outlives it.
    const TempFolder temporary;
    Ref<WallBackground> wall;
};

/// The plain way reads the file's pixels straight into the decoder's input, and knows their size and format beforehand.
void LoadWallPicture(benchmark::State& state) {
    // The decoder's input holds sides of 16 bits, which limits the benchmark's arguments to
    // 65,535.
    const auto side = std::uint16_t(state.range(0));
    PictureFixture fixture(side);
    auto& picture = *fixture.wall->PictureSlot();
    // Takes the first file found, so the picture has to come first among the files below this
    // folder.
    const auto file = FileOps::FindFiles(fixture.temporary.path, "", FileOps::Depth::Recursive).at(0);
    // Has to be read while the picture is loaded, before the call of Unload.
    const auto length = std::streamsize(picture.GetTexture()->Data().size());
    picture.Unload();

    auto load = [&] {
        benchmark::DoNotOptimize(picture.GetTexture()->Width());
        // Without this, the next pass would get the texture that is already loaded.
        picture.Unload();
    };
    auto decode = [&] {
        TextureData data{TextureStorageOption::PackedHighQuality, true, side, side, Bytes(std::size_t(length))};
        // The pixels are the last length bytes of the file. Seeking back from the end skips
        // whatever stands before them without parsing it.
        std::ifstream(file, std::ios::binary).seekg(-length, std::ios::end).read(reinterpret_cast<char*>(data.bytes.data()), length);
        // Each pass decodes a new texture, which would otherwise pile up over the passes.
        engine::Object::Destroy(TextureCodec::Decode(fixture.services, data, false).Value());
    };
    MeasureBeside(state, "the bare decoder", load, decode);
}
BENCHMARK(LoadWallPicture)->Arg(512)->Arg(2048)->Unit(benchmark::kMicrosecond);

}
