/*
 * Turns the pieces of a design into the generators that build them, choosing one kind of mouth and
 * one kind of gills. The appendages keep the design's order.
 */
#include "genome/body/PartGenerators.h"
#include "genome/FishDesign.h"
#include "genome/body/generators/AppendageGenerator.h"
#include "genome/body/generators/BellyGillGenerator.h"
#include "genome/body/generators/EyeGenerator.h"
#include "genome/body/generators/HingedMouthGenerator.h"
#include "genome/body/generators/SideGillGenerator.h"
#include "genome/body/generators/SlidingMouthGenerator.h"

namespace game {

namespace {

std::vector<std::unique_ptr<PartGenerator>> MakeAppendageGenerators(const PartContext& context) {
    std::vector<std::unique_ptr<PartGenerator>> generators;
    for (auto& appendage : context.design.appendages) generators.push_back(std::make_unique<AppendageGenerator>(context, appendage));
    return generators;
}

// The mouth is fitted before its kind is asked for and before its generator takes it from the
// design.
std::unique_ptr<PartGenerator> MakeMouthGenerator(const PartContext& context) {
    auto& design = context.design;
    design.FitMouth();
    if (design.UseSlidingMouth()) return std::make_unique<SlidingMouthGenerator>(context, design.GetSlidingMouth());
    return std::make_unique<HingedMouthGenerator>(context, design.GetHingedMouth());
}

// The test has to agree with the alternative that `gills` holds, or `std::get` throws
// `std::bad_variant_access`.
std::unique_ptr<PartGenerator> MakeGillGenerator(const PartContext& context) {
    auto& design = context.design;
    if (design.UseBellyGills()) return std::make_unique<BellyGillGenerator>(context, std::get<BellyGills>(design.gills));
    return std::make_unique<SideGillGenerator>(context, std::get<SideGills>(design.gills));
}

}

// Braced initialisers run from left to right, so the mouth is fitted in the design before the gill
// and eye generators are set up.
PartGenerators MakePartGenerators(const PartContext& context) {
    return {.appendages = MakeAppendageGenerators(context),
            .mouth = MakeMouthGenerator(context),
            .gills = MakeGillGenerator(context),
            .eye = std::make_unique<EyeGenerator>(context)};
}

}
