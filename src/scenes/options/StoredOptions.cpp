#include "scenes/options/StoredOptions.h"
#include "base/EnumName.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

namespace {

constexpr std::uint16_t FirstVersionWithLevels = 2;

bool IsUsable(float level) { return level >= 0 && level <= 1; }
/// Any switch will do, and a choice is judged by the option that it is applied to.
bool IsUsable(auto) { return true; }

/// Reads pair by pair without believing the count, so that the pairs before a cut are kept.
template <class Code, class Value> void ReadSection(DataReader& reader, Map<Code, Value>& values) {
    for (auto left = reader.ReadInt(); left > 0; --left) {
        std::int32_t code = 0;
        Value value{};
        reader.Fields(code, value);
        if (code >= 0 && code < EnumCount<Code> && IsUsable(value)) values.Set(Code(code), value);
    }
}

template <class Code, class Value> void WriteSection(DataWriter& writer, const Map<Code, Value>& values) {
    writer.WriteInt(values.Count());
    for (auto [code, value] : values) writer.Fields(std::int32_t(code), value);
}

}

StoredOptions StoredOptions::Read(ServiceContainer& context, std::span<const std::uint8_t> data, std::uint16_t version) {
    StoredOptions options;
    DataReader reader(context, data);
    try {
        ReadSection(reader, options.toggles);
        if (version < FirstVersionWithLevels) return options;
        ReadSection(reader, options.levels);
        ReadSection(reader, options.choices);
    } catch (const EndOfDataError&) {
        // The options behind the cut keep their values, and are stored again with the next save.
    }
    return options;
}

Bytes StoredOptions::Write(ServiceContainer& context) const {
    DataWriter writer(context);
    WriteSection(writer, toggles);
    WriteSection(writer, levels);
    WriteSection(writer, choices);
    return writer.Finish();
}

}
