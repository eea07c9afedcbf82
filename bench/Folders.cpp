#include "Ratio.h"
#include "support/TempFolder.h"
#include "ui/files/FolderListing.h"
#include <fstream>

using namespace game;

namespace {

/// As the file browser lists it.
void ListTenThousandFiles(benchmark::State& state) {
    TempFolder folder;
    for (int i = 0; i < 10000; ++i) std::ofstream(folder.path / ("Picture " + std::to_string(i * 7919 % 10000) + ".png"));
    auto readNames = [&] {
        std::vector<std::string> names;
        for (auto& entry : std::filesystem::directory_iterator(folder.path)) names.push_back(entry.path().filename().string());
        benchmark::DoNotOptimize(names);
    };
    MeasureBeside(
        state, "reading its names", [&] { benchmark::DoNotOptimize(FolderListing::Read(folder.path)); }, readNames);
}
BENCHMARK(ListTenThousandFiles)->UseRealTime()->Unit(benchmark::kMillisecond);

}
