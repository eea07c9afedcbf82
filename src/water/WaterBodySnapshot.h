#pragma once
#include "api/kinds/FailureCode.h"
#include "api/kinds/ParameterKind.h"
#include "water/WaterFeatures.h"
#include <array>
#include <optional>
#include <vector>

namespace game {

class DataReader;
class DataWriter;

/// The saved state of one parameter: its value and its latest samples, oldest first.
struct StoredValue {
    double value = 0;
    std::vector<double> history;
    bool operator==(const StoredValue&) const = default;

    void Write(DataWriter& writer) const;
    static StoredValue Read(DataReader& reader, std::uint16_t version);
};

/// The saved state of a body of water.
struct WaterBodySnapshot {
    static constexpr FailureCode Failure = FailureCode::WaterBody;
    static constexpr std::uint16_t FormatVersion = 1;

    /// Indexed by parameter kind; empty if the parameter was not stored.
    std::array<std::optional<StoredValue>, ParameterKindCount> values;
    WaterFeatures features;
    std::vector<std::uint32_t> sampleLog;   ///< the seconds between the samples
    std::int32_t secondsSinceSample = 0;
    bool operator==(const WaterBodySnapshot&) const = default;

    void ClearHistories();
    void Write(DataWriter& writer) const;
    static WaterBodySnapshot Read(DataReader& reader, std::uint16_t version = 0);
};

}
