#include "ui/views/Captions.h"
#include "api/IUnitChoices.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"

namespace game {

static std::string_view KeyOf(ValueCaption caption) {
    using enum ValueCaption;
    switch (caption) {
        case Selection: return "Common.Selection";
        case Lighting: return "Light.Heading";
        case DecorationCoating: return "Decoration.Coating";
        case Change: return "Common.Change";
        case LampColour: return "Light.LampColour";
        case LampsBrightness: return "Light.LampsBrightness";
        case LampCone: return "Light.LampCone";
        case LampIntensity: return "Light.LampIntensity";
        case BarColour: return "Light.BarColour";
        case BarBrightness: return "Light.BarBrightness";
        case FirstMaterial: return "Ground.FirstMaterial";
        case SecondMaterial: return "Ground.SecondMaterial";
        case GroundCoating: return "Ground.Coating";
        case GroundBrushSize: return "Ground.BrushSize";
        case GroundBrushStrength: return "Ground.BrushStrength";
        case DressingBrushSize: return "Dressing.BrushSize";
        case DressingBrushStrength: return "Dressing.BrushStrength";
        case DressingBrushFalloff: return "Dressing.BrushFalloff";
        case Pause: return "Control.Pause";
        case PictureFolder: return "Picture.UseFolder";
        case SteamScreenshots: return "Picture.UseSteam";
        case Settings: return "Common.Settings";
        case Details: return "Common.Details";
        case WallBackground: return "Tank.WallBackground";
        case WallCoatingStrength: return "Tank.WallCoatingStrength";
        case Room: return "Tank.Room";
        default: return CommonKeys::Empty;
    }
}

Text CaptionText(ValueCaption caption, ServiceContainer& context) {
    auto units = [&] { return context.Resolve<IUnitChoices>().Units(); };
    switch (caption) {
        case ValueCaption::DecorationSize: return DecorationSizeCaption(context);
        case ValueCaption::FishLength: return FishLengthCaption(context);
        case ValueCaption::LampRadius:
            return LocalizedText::Create("Light.LampRadius", context,
                                         TextParam::FromText(Unit(units().length).Name(0, UnitForm::Symbol, context)));
        case ValueCaption::Temperature: return TankTemperature(false, 0, 0, Unit(units().temperature), context);
        default: return LocalizedText::Create(KeyOf(caption), context);
    }
}

Text CaptionText(TankHeading heading, ServiceContainer& context) {
    auto key = [&]() -> std::string_view {
        switch (heading) {
            case TankHeading::Water: return "Tank.WaterHeading";
            case TankHeading::Filters: return "Tank.FiltersHeading";
            case TankHeading::Devices: return "Tank.DevicesHeading";
            case TankHeading::Dosing: return "Tank.DosingHeading";
            case TankHeading::WaterChanges: return "Tank.WaterChangesHeading";
            case TankHeading::Inhabitants: return "Tank.InhabitantsHeading";
        }
        return CommonKeys::Empty;
    };
    return LocalizedText::Create(key(), context);
}

}
