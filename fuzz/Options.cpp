#include "scenes/options/StoredOptions.h"
#include <cstdlib>

using namespace game;

static ServiceContainer services;

/// Any bytes read as options, with levels from 0 to 1. What was read survives being stored again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    for (std::uint16_t version : {1, 2}) {
        const auto options = StoredOptions::Read(services, {data, size}, version);
        for (auto [option, level] : options.levels)
            if (!(level >= 0 && level <= 1)) std::abort();
        const auto stored = options.Write(services);
        if (StoredOptions::Read(services, stored, version).Write(services) != stored) std::abort();
    }
    return 0;
}
