#pragma once
#include "genome/body/PartGenerator.h"
#include <memory>

namespace game {

/// The generators of one design, in the order in which they build. An empty slot builds nothing.
struct PartGenerators {
    std::vector<std::unique_ptr<PartGenerator>> appendages;
    std::unique_ptr<PartGenerator> mouth;
    std::unique_ptr<PartGenerator> gills;
    std::unique_ptr<PartGenerator> eye;
};

/// Sets up a generator for each piece of the context's design.
PartGenerators MakePartGenerators(const PartContext& context);

}
