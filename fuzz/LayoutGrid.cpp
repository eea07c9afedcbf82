#include "editing/layout/LayoutGrid.h"
#include "core/ServiceContainer.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include <cstdlib>

using namespace game;

namespace {

ServiceContainer services;

std::optional<LayoutGrid> Read(std::span<const std::uint8_t> data) {
    auto read = AttemptValue(0, [&] {
        DataReader reader(services, data);
        return LayoutGrid::Read(reader);
    });
    return read.ValueOr({});
}

Bytes Write(const LayoutGrid& grid) {
    DataWriter writer(services);
    grid.Write(writer);
    return writer.Finish();
}

}

/// Whatever is read as a grid can be stored again, dilated and compared.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    auto grid = Read({data, size});
    if (!grid) return 0;
    auto dilated = Read(Write(*grid));
    if (!dilated || dilated->Counts() != grid->Counts()) std::abort();
    dilated->Dilate();
    const float similarity = LayoutGrid::Similarity(*grid, *dilated);
    // Each occupied cell keeps its flags, so only an empty grid has no match.
    bool isOccupied = false;
    grid->ForEachCell([&](const auto& cell) { isOccupied |= grid->At(cell) != 0; });
    if ((similarity > 0 && similarity <= 1) != isOccupied) std::abort();
    return 0;
}
