#pragma once
#include "persistence/streams/StoredObject.h"
#include "records/IFlaggedRecord.h"
#include "tank/lighting/LightingKind.h"

namespace game {

/// The byte that each stored form of the lighting starts with: written as 0 and ignored on reading.
struct LightingVersionByte {
    void Write(DataWriter& writer) const { writer.WriteByte(0); }
    static LightingVersionByte Read(DataReader& reader, std::uint16_t) {
        reader.ReadByte();
        return {};
    }
};

/// The values of one lamp.
struct LampSnapshot : StoredObject<LampSnapshot> {
    float radius = 0;      ///< centimetres
    float coneAngle = 0;   ///< degrees
    engine::Color32 colour;
    float intensity = 0;
    engine::Vector2 position;   ///< centimetres from the middle of the tank, across and in depth
    ItemState state = ItemState::Normal;

    bool operator==(const LampSnapshot&) const = default;
    static void Fields(auto& stream, auto& lamp) {
        stream.Fields(LightingVersionByte(), Finite(lamp.radius), Finite(lamp.coneAngle), Finite(lamp.intensity), lamp.colour, lamp.state,
                      Finite(lamp.position.x), Finite(lamp.position.y));
    }
};

struct LampListSnapshot : StoredObject<LampListSnapshot> {
    /// The most lamps of any kind of tank, and the most that a scene can show.
    static constexpr int MaxLamps = 4;

    float level = 0;
    std::vector<LampSnapshot> lamps;

    bool operator==(const LampListSnapshot&) const = default;
    static void Fields(auto& stream, auto& list) {
        stream.Fields(LightingVersionByte(), Finite(list.level), Limited(list.lamps, MaxLamps));
    }
};

struct BarLightValues : StoredObject<BarLightValues> {
    float level = 0;
    engine::Color32 colour;

    bool operator==(const BarLightValues&) const = default;
    static void Fields(auto& stream, auto& bar) { stream.Fields(LightingVersionByte(), Finite(bar.level), bar.colour); }
};

/// The values of one part of a lighting. Only those of its kind are stored; an unknown kind counts as the bar light.
struct LightingPartValues : StoredObject<LightingPartValues> {
    LightingKind kind = LightingKind::Bar;
    LampListSnapshot lamps;
    BarLightValues bar;

    bool operator==(const LightingPartValues&) const = default;
    static void Fields(auto& stream, auto& part) {
        stream.Fields(LightingVersionByte(), part.kind);
        if (part.kind == LightingKind::Lamps) stream.Fields(part.lamps);
        else stream.Fields(part.bar);
    }
};

/// The values of a whole lighting. Reading and writing throw for too many lamps and for numbers that are infinite or NaN.
struct TankLightingSnapshot {
    static constexpr int MaxBytes = 1024;

    LightingMode mode = LightingMode::Standard;
    LampListSnapshot lamps;
    BarLightValues bar;

    bool operator==(const TankLightingSnapshot&) const = default;

    Bytes ToBytes(ServiceContainer& context) const;
    /// Throws for a block that ends early; ignores bytes after its end.
    static TankLightingSnapshot FromBytes(ServiceContainer& context, const Bytes& bytes);

    /// As a field of a tank, the snapshot is its block of bytes after their count.
    void Write(DataWriter& writer) const;
    static TankLightingSnapshot Read(DataReader& reader, std::uint16_t version);
};

}
