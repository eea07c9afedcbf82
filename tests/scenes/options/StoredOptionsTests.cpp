#include "persistence/streams/SaveVersion.h"
#include "scenes/options/StoredOptions.h"
#include <gtest/gtest.h>

namespace game {
namespace {

Bytes Join(std::initializer_list<Bytes> pieces) {
    Bytes all;
    for (auto& piece : pieces) all.insert(all.end(), piece.begin(), piece.end());
    return all;
}

TEST(StoredOptions, WhatIsDamagedLeavesTheOthers) {
    const Bytes none{0, 0, 0, 0}, one{1, 0, 0, 0}, two{2, 0, 0, 0}, negative{0xff, 0xff, 0xff, 0xff}, huge{0xff, 0xff, 0xff, 0x7f};
    const Bytes bloomOn{3, 0, 0, 0, 1}, bloomOff{3, 0, 0, 0, 0}, beyondAByte{3, 1, 0, 0, 0};
    const Bytes halfMusic{1, 0, 0, 0, 0, 0, 0, 0x3f}, masterOfTwo{0, 0, 0, 0, 0, 0, 0, 0x40}, masterOfNaN{0, 0, 0, 0, 0, 0, 0xc0, 0x7f};
    const Bytes fineShading{2, 0, 0, 0, 10, 0, 0, 0}, unknownOption{3, 0, 0, 0, 10, 0, 0, 0};
    const auto whole = Join({one, bloomOn, one, halfMusic, one, fineShading});
    const auto onlyBloom = Join({one, bloomOn, none, none});
    const struct {
        const char* name;
        Bytes stored;
        Bytes kept;
        std::uint16_t version = SaveVersion;
    } cases[] = {
        {"whole", whole, whole},
        {"empty", {}, Join({none, none, none})},
        {"version 1", whole, onlyBloom, 1},
        {"cut", Bytes(whole.begin(), whole.end() - 1), Join({one, bloomOn, one, halfMusic, none})},
        {"huge count", Join({huge, bloomOn}), onlyBloom},
        {"negative count", Join({negative, one, halfMusic, none}), Join({none, one, halfMusic, none})},
        {"doubled", Join({two, bloomOff, bloomOn, one, halfMusic, one, fineShading}), whole},
        {"unknown", Join({two, bloomOn, beyondAByte, one, halfMusic, two, unknownOption, fineShading}), whole},
        {"too loud", Join({one, bloomOn, two, masterOfTwo, halfMusic, one, fineShading}), whole},
        {"no number", Join({one, bloomOn, two, masterOfNaN, halfMusic, one, fineShading}), whole},
    };
    ServiceContainer services;
    for (auto& [name, stored, kept, version] : cases)
        EXPECT_EQ(StoredOptions::Read(services, stored, version).Write(services), kept) << name;
}

}
}
