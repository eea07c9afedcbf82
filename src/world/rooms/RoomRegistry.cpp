/*
 * Translates between the keys of stands and the rooms they name. GetAllKeys writes the keys and
 * ParseKey reads them back through the map of names. GetElement relies on ParseKey for its checks
 * before it makes a thumbnail.
 */
#include "world/rooms/RoomRegistry.h"
#include "core/SceneInstance.h"
#include "engine/assets/Texture.h"
#include "engine/scene/World.h"
#include <charconv>

namespace game {

using namespace engine;

RoomRegistry::RoomRegistry(std::vector<Entry> entries) : entries_(std::move(entries)) {
    for (auto& entry : entries_) byName_.Set(entry.name, entry.room);
}

Ref<RoomRegistry> RoomRegistry::Instance() { return SceneInstance<RoomRegistry>::Find(); }

std::vector<std::string> RoomRegistry::GetAllKeys() const {
    std::vector<std::string> keys;
    for (auto& entry : entries_)
        for (std::size_t i = 0; i < entry.room->stands.size(); ++i) keys.push_back(entry.name + Separator + std::to_string(i));
    return keys;
}

Ref<RoomDescription> RoomRegistry::TryGetGroup(std::string_view roomName) const {
    auto room = byName_.TryGetValue(roomName);
    return room ? *room : nullptr;
}

RoomPlace RoomRegistry::ParseKey(std::string_view key) const {
    // The first separator ends the name, so a room's name must not contain one.
    auto separator = key.find(Separator);
    if (separator == key.npos) return {};
    auto room = TryGetGroup(key.substr(0, separator));
    auto digits = key.substr(separator + 1);
    std::size_t index = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), index);
    // The number has to fill the rest of the key: "1x" stops early at the x, while an empty index
    // or "-1" is an error for an unsigned number.
    if (!room || error != std::errc() || end != digits.data() + digits.size() || index >= room->stands.size()) return {};
    return {room, int(index)};
}

Ref<Texture> RoomRegistry::GetElement(std::string_view key) const {
    auto [room, stand] = ParseKey(key);
    return room && std::size_t(stand) < room->pictures.size() ? room->pictures[std::size_t(stand)]() : nullptr;
}

}
