#pragma once
#include "world/rooms/RoomDescription.h"

namespace engine {
class ReflectionProbe;
}

namespace game {

class RoomRenderer;
class WorldManager;

/// The room around the current host: which one it is, whether it is shown, and at which of its views the camera stands.
class WorldRooms {
public:
    static constexpr int FreeCamera = -1;

    explicit WorldRooms(WorldManager& world);
    ~WorldRooms();

    /// Keeps the renderer while the room stays the same. A room whose stand doesn't take the tank is not shown.
    /// A room requires a current host.
    void SetRoom(const RoomPlace& place);
    bool HasRoom() const { return engine::Alive(place_.room); }
    int GetRoomStand() const { return place_.stand; }
    /// Empty without a room.
    const Ref<RoomRenderer>& GetRoomRenderer() const { return renderer_; }

    /// The room appears only while the option `sceneVisible` is on too.
    void SetRoomShown(bool shown);
    bool IsRoomShown() const { return shown_; }
    /// The player's stored choice.
    bool IsRoomDisplayOn() const;

    /// False in the front view, and while another camera has taken over.
    bool CanCycleRoomViews() const;
    /// Steps through the views, and through the free camera between the last and the first.
    void CycleRoomView(int delta);
    void ResetRoomView();
    int RoomViewIndex() const { return viewIndex_; }

    /// The probe that all rooms are rendered into, from the tank's centre.
    engine::ReflectionProbe& Probe();

private:
    void DestroyRenderer();

    WorldManager& world_;
    RoomPlace place_;
    Ref<RoomRenderer> renderer_;
    Ref<engine::ReflectionProbe> probe_;
    int viewIndex_ = FreeCamera;
    bool shown_ = false;
    bool tankFits_ = false;
};

}
