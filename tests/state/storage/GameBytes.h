#pragma once
#include "state/tally/TallyBytes.h"

/// Spells out saved games byte by byte.
namespace game::GameBytes {

using namespace std::string_literals;
using TallyBytes::Int;
using TallyBytes::String;

inline std::string Version(int version) { return {char(version), '\0'}; }
inline std::string Array(const std::string& bytes) { return Int(int(bytes.size())) + bytes; }
inline Bytes ToBytes(const std::string& bytes) { return {bytes.begin(), bytes.end()}; }

inline const std::string Uuid = "\x33\x22\x11\x00\x55\x44\x77\x46\x88\x99\xaa\xbb\xcc\xdd\xee\xff"s;
inline const std::string BredSpecies = "BredSpecies:Species:1/Species:10/5";

/// The twelve states in their stored order. Most end in a letter that nothing reads.
inline std::string States(const std::string& serviceState) {
    return Array("\0"s) + Array("I") + Array("") + Array("\0"s) + Array("\0Q"s) + Array("\0\0\0\0\0J"s) + Array("\0C"s) + Array("\0\0D"s) +
           Array("S") + Array(serviceState) + Array("U") + Array("P");
}

/// The identified record of a game that was saved 7 times, has the mark 3 and the sum 258.
inline std::string Record(int version, const std::string& serviceState = "\1") {
    auto bytes = Version(version) + Int(7) + "\3" + Array(Uuid) + "\2\1\0\0\0\0\0\0"s + States(serviceState);
    if (version <= 5) {
        bytes += Array("") + Array(version < 5 ? "\0\3"s + String("Fish") : "\0\3"s + Int(1) + String("Fish"));
        bytes += "\1\1\1\0\0\0\0\0\0"s.substr(0, version == 0 ? 3 : version < 3 ? 4 : 9);
    }
    if (version >= 2) bytes += Int(1) + String(BredSpecies) + Int(1) + String("Spot");
    if (version >= 4) bytes += Array("\6") + Array("\1\2\3\4\5\x22");
    return bytes;
}

/// An empty box of 80 x 25 x 50 cm, named Zoe.
inline std::string Tank(int version, const std::string& identity) {
    auto bytes = String(identity) + "\13TankModel:2\3Zoe\1\0\0\0\1\3\0\0\0\0\0\xa0\x42\0\0\xc8\x41\0\0\x48\x42"s;
    if (version <= 12) bytes += "\1\0\0\0\0\0\x80\x3f"s;
    const auto noDressing = "\0"s + String("Dressing:0") + String("DressingShape:") + Int(0);
    bytes += Int(0) + Int(0) + noDressing + "\1" + Int(0);
    for (int lists = version < 5 ? 0 : version < 9 ? 3 : 5; lists > 0; --lists) bytes += Int(0);
    bytes += Int(0) + "\0\0\x80\x3f\0\0\0\x40\1\2\3\4\0\0\x40\x40\0\0\x80\x40"s;
    bytes += "\24\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\x3f\5\6\7\10\0"s;
    if (version >= 10) bytes += "\1\0\0\2\0\0\0\x10\x0e"s;
    return version >= 4 ? bytes + "\1" : bytes;
}

inline const std::string NineUnits = Int(1) + "\0"s + Int(1) + TallyBytes::Number(9);
/// Started and last seen at two times of 2020, in UTC.
inline const std::string Clock = Version(0) + "\0\0\0\0\0\x90\xd7\x48\0\0\0\0\0\x91\xd7\x48"s + std::string(16, '\0');
/// The tank stage is current; there is one tank, and no site, species or saved stage.
inline std::string StagedPart(int version) { return Int(1) + Int(1) + Tank(version, "Tank:1") + Int(0) + Int(0) + Int(0); }

/// A game with two tanks, of which the second is the target, and one collected species. `kind` is left out up to version 9.
inline std::string Game(int version, char kind = 0) {
    const bool isStaged = kind == 2;
    const auto target = String("Tank:2"), species = Int(1) + String(BredSpecies), groups = Int(0);
    const auto tanks = Int(2) + Tank(version, "Tank:1") + Tank(version, "Tank:2");
    const auto middle = Clock + TallyBytes::Current() + (version < 10 ? Record(5, "\0"s + target) : Record(6));
    const auto stagedPart = isStaged ? StagedPart(version) : "";
    if (version >= 13) return Version(version) + kind + NineUnits + middle + target + (isStaged ? stagedPart : groups + species + tanks);

    const auto legacyTanks = Int(4) + String("a") + Int(5) + String("b") + tanks + String("c") + String("d");
    const auto legacy = NineUnits + legacyTanks + middle + groups + species;
    if (version < 10) return Version(version) + legacy;
    return Version(version) + kind + legacy + target + (version == 12 ? stagedPart : "");
}

}
