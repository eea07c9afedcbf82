#pragma once
#include "ui/fields/NameFieldEditor.h"
#include "ui/fields/NewTankValues.h"
#include "ui/fields/ValueEditor.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/TankRequests.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/views/TabBar.h"

namespace game {

class BoxSketch;

/// Where the player sets up a new tank: its name, its water, its size and the room that it stands in.
class TankSizeScreen final : public ScreenPanel<TankSizeRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<BoxSketch> sketch;
    Ref<TextButton> roomButton;
    Ref<engine::Button> noRoomButton;
    Ref<TextLabel> volume;
    Ref<NameFieldEditor> name;
    Ref<TabBar> waters;
    Ref<TextLabel> sizeLabel;
    Ref<ValueEditor> width, depth, height, salinity;
    Ref<FlagToggleView> proportions;
    Ref<engine::GameObject> salinityCard;
    Ref<TextButton> confirmButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;

    NewTank& Tank() const { return *tank_; }

private:
    void AddLeftSide(const Box& column);
    void AddRightSide(const Box& column);
    void ShowWater(WaterType type);
    void ShowShape();
    void ShowRoom();
    void OnRoom();
    void OnNoRoom() { SetRoom({}); }
    void SetRoom(const Ref<ModuleLink<RoomData>>& room);
    void OnConfirmed();

    Ref<NewTank> tank_;
};

}
