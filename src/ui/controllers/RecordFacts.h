/*
 * Lets the controller templates treat different records alike: each specialization offers, under
 * the same names, the way to the tank's set, the editor's mode, the selection in the scene and the
 * texts. The choice is made at compile time, and the general template is only declared, so a
 * record without a specialization doesn't compile. Fish and decorations also describe purchase and
 * setup.
 */
#pragma once
#include "api/IGameControls.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "records/catalogue/NameText.h"
#include "tank/ITank.h"
#include "tank/lighting/TankLighting.h"
#include "text/messages/RecordMessages.h"
#include "ui/panels/ScreenId.h"
#include "ui/picking/FishRefusal.h"
#include "ui/switches/UiModes.h"

// Include it only in source files.

namespace game {

/// What the controllers have to know about a kind of record.
template <class Record> struct RecordFacts;

template <> struct RecordFacts<Fish> {
    using Module = FishModule;
    static FishSet& SetOf(const ITank& tank) { return tank.GetFish(); }
    static bool IsEditor(UiMode mode) { return UiModes::Is<ModeRole::Fish>(mode); }
    // The scene is given the service and not the fish. Null becomes a null service, which is how
    // RecordController ends the selection in the scene.
    static void Select(IGameControls& scene, Fish* fish) { scene.SelectFish(fish ? &fish->GetService() : nullptr); }
    static void CountPurchase(ITally& tally, const Fish& fish) { tally.OnFishCopied(fish); }
    static constexpr ScreenId Setup = ScreenId::FishSetup;
    // Keeps the count between 1 and 10: room for 25 gives 10, room for 4 gives 4, and no room
    // still gives 1.
    static int MaxSetupCount(const ITank& tank) { return std::clamp(tank.GetService().RoomForFish(), 1, 10); }
    static void CountSetup(ITally& tally, const Fish& fish) { tally.OnFishChosen(fish); }
    static Text RemoveQuestionOf(const Fish& fish) { return RemoveQuestion(New<NameText<SpeciesLink>>(fish.GetLink()), fish.Context()); }
    static constexpr std::string_view RemoveAllKey = "Fish.RemoveAllQuestion";
    // Fish have their own function for this because the text is built from the fish and the tank
    // as well as from the result.
    static Text RefusalText(Module::AddResult result, const Fish& fish, const ITank& tank) { return FishRefusalText(result, fish, tank); }
};

template <> struct RecordFacts<Decoration> {
    using Module = DecorationModule;
    static DecorationSet& SetOf(const ITank& tank) { return tank.GetDecorations(); }
    static bool IsEditor(UiMode mode) { return UiModes::Is<ModeRole::Decorations>(mode); }
    static void Select(IGameControls& scene, Decoration* item) { scene.SelectDecoration(item ? &item->GetService() : nullptr); }
    static void CountPurchase(ITally& tally, const Decoration& item) { tally.OnDecorationCopied(&item); }
    static constexpr ScreenId Setup = ScreenId::DecorationSetup;
    // One at a time, whatever room the tank has. The parameter is there so that templates can call
    // this as they do for fish.
    static int MaxSetupCount(const ITank&) { return 1; }
    static void CountSetup(ITally& tally, const Decoration& item) { tally.OnDecorationChosen(&item); }
    static Text RemoveQuestionOf(const Decoration& item) {
        return RemoveQuestion(New<NameText<DecorationLink>>(item.GetLink()), item.Context());
    }
    static constexpr std::string_view RemoveAllKey = "Decoration.RemoveAllQuestion";
    // The decoration isn't needed, as the result alone selects the text, but the signature has to
    // match that for fish.
    static Text RefusalText(Module::AddResult result, const Decoration&, const ITank& tank) {
        return TextOf(result, Module::AddTexts, tank.Context());
    }
};

// Has only what RecordController asks for. LampController derives from that class directly and
// buys in its own Add, so the members for purchase and setup aren't needed. A template that uses
// them can't be instantiated for lamps.
template <> struct RecordFacts<Lamp> {
    using Module = LampModule;
    static LampSet& SetOf(const ITank& tank) { return tank.GetLighting().GetLampList().Lamps(); }
    static bool IsEditor(UiMode mode) { return UiModes::Is<ModeRole::Lighting>(mode); }
    // The scene takes the lamp itself, where fish and decorations hand over their services.
    static void Select(IGameControls& scene, Lamp* lamp) { scene.SelectLamp(lamp); }
    // Uses one fixed question for lamps, where the other kinds put the name of the record into
    // theirs.
    static Text RemoveQuestionOf(const Lamp& lamp) { return LocalizedText::Create("Light.RemoveQuestion", lamp.Context()); }
    static constexpr std::string_view RemoveAllKey = "Light.RemoveAllQuestion";
};

}
