#pragma once
#include "base/Map.h"
#include "engine/scene/Component.h"
#include "world/rooms/RoomDescription.h"

namespace game {

/// The scene's rooms. Each stand has a key, which saved tanks hold: the room's name, `#` and the stand's index.
class RoomRegistry : public engine::Component {
public:
    static constexpr char Separator = '#';

    struct Entry {
        std::string name;
        Ref<RoomDescription> room;
    };

    /// Of two entries with the same name the later one is found.
    explicit RoomRegistry(std::vector<Entry> entries);

    /// Returns an empty reference when the scene has none.
    static Ref<RoomRegistry> Instance();

    /// The keys of all stands, in the order of the entries.
    std::vector<std::string> GetAllKeys() const;
    /// Returns an empty reference for an unknown name.
    Ref<RoomDescription> TryGetGroup(std::string_view roomName) const;
    /// Returns no room for a malformed key, an unknown room, or an index that is none of its stands.
    RoomPlace ParseKey(std::string_view key) const;
    /// Returns a new thumbnail of the stand, or an empty reference if the key names none.
    Ref<engine::Texture> GetElement(std::string_view key) const;

private:
    std::vector<Entry> entries_;
    Map<std::string, Ref<RoomDescription>> byName_;
};

}
