#pragma once
#include "records/catalogue/CatalogueData.h"
#include "tank/readings/IQuantitySource.h"
#include "ui/actions/Refusal.h"
#include "ui/fields/IValueHost.h"
#include "ui/kit/Icon.h"
#include "ui/picking/PickPlace.h"
#include "ui/service/UiService.h"
#include "ui/switches/IFlagSource.h"
#include "ui/switches/RowOwners.h"
#include <span>

namespace game {

/// A button of a device or of what is in it.
template <class Place> struct DeviceButton {
    Icon icon = Icon::None;
    std::string_view captionKey;   ///< empty: only the sign is shown
    std::string_view hintKey;
    void (*run)(UiService& ui, const Place& place) = nullptr;
    Refusal (*refusal)(const Place& place) = nullptr;   ///< missing: never
    bool (*isShown)(const Place& place) = nullptr;      ///< missing: always
};

/// What is shown of a device, or of a thing that is in one. `Place` is its `PickPlace`: the tank, the device, and the thing as the position.
/// All functions but the first may be missing.
template <class Place> struct PartFacts {
    template <class Value> using Function = Value (*)(const Place& place);

    Function<Text> name = nullptr;
    Function<const CatalogueData*> entry = nullptr;   ///< whose picture stands beside the name
    Function<Text> hint = nullptr;                    ///< while the pointer rests on the name
    Function<Text> note = nullptr;                    ///< a sentence or two below the name
    Function<Text> details = nullptr;                 ///< a button shows them in a dialog
    Function<Ref<IFlagSource>> power = nullptr;       ///< its switch. While that is off, the name is dim.
    QuantityKind condition{};
    Function<Ref<IQuantitySource>> conditionOf = nullptr;
    Function<Text> grade = nullptr;   ///< the condition in a word or two

    std::span<const Function<Ref<IValueHost>>> editors = {};     ///< hidden where the host is null
    std::span<const Function<Ref<IFlagSource>>> switches = {};   ///< only for what is in a device
    std::span<const DeviceButton<Place>> buttons = {};
    /// Names what the texts and the buttons depend on, besides the tank's time.
    void (*observe)(const Place& place, const RowObserver& observe) = nullptr;
};

/// The slots of a device. A slot shows its item, or invites the player to choose one.
template <class Device, class Item> struct SlotFacts {
    using Place = PickPlace<Device, Ref<Item>>;

    PartFacts<Place> item;
    std::string_view emptyKey;   ///< the invitation
    std::string_view dropKey;    ///< while something is dragged over the slot
    const ObservableList<Ref<Item>>& (*items)(const Device& device) = nullptr;
    int (*count)(const Device& device) = nullptr;
    /// Whether the item stands for an empty slot. Missing: never.
    bool (*isFree)(const Item& item) = nullptr;
    /// Lets the player choose what takes the place of the position, which may be null.
    void (*choose)(UiService& ui, const Place& place) = nullptr;
    /// Missing: the items keep their order.
    void (*swap)(Device& device, const Ref<Item>& item, const Ref<Item>& other) = nullptr;
};

/// The panel of one kind of device. Each kind is a constant in `DevicePanels`.
template <class Device, class Item = Shared> struct DeviceFacts {
    using Slots = SlotFacts<Device, Item>;

    PartFacts<PickPlace<Device>> device;
    const Slots* slots = nullptr;   ///< missing: it holds nothing
};

}
