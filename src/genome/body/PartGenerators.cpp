#include "genome/body/PartGenerators.h"

namespace game {

namespace {

std::vector<std::unique_ptr<PartGenerator>> MakeAppendageGenerators(const PartContext&) { return {}; }

std::unique_ptr<PartGenerator> MakeMouthGenerator(const PartContext&) { return nullptr; }

std::unique_ptr<PartGenerator> MakeGillGenerator(const PartContext&) { return nullptr; }

std::unique_ptr<PartGenerator> MakeEyeGenerator(const PartContext&) { return nullptr; }

}

PartGenerators MakePartGenerators(const PartContext& context) {
    return {.appendages = MakeAppendageGenerators(context),
            .mouth = MakeMouthGenerator(context),
            .gills = MakeGillGenerator(context),
            .eye = MakeEyeGenerator(context)};
}

}
