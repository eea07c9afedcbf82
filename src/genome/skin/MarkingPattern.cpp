#include "genome/skin/MarkingPattern.h"
#include "engine/system/Debug.h"

namespace game {

namespace {

/// By `MarkingChannel`.
constexpr std::array<StyleId, MarkingChannelCount> NewPatternStyles{WhiteStyle, FlatReliefStyle, BlackStyle,
                                                                    WhiteStyle, MidGreyStyle,    BlackStyle};
constexpr std::array<StyleId, MarkingChannelCount> FallbackStyles{BlackStyle, FlatReliefStyle, BlackStyle,
                                                                  WhiteStyle, MidGreyStyle,    BlackStyle};

void FitBandToFin(Marking& marking, const Outline2D& finOutline) {
    auto& band = *marking.bandShape;
    band.frameSize = finOutline.GetSize();
    band.cornerMin = {0, -band.frameSize.y};
    band.cornerMax = {band.frameSize.x, 0};
    marking.quad = {{band.cornerMin, {band.cornerMax.x, band.cornerMin.y}, band.cornerMax, {band.cornerMin.x, band.cornerMax.y}}};
}

}

void MarkingSet::Sanitize() {
    for (std::size_t channel = 0; channel < defaultStyleIds.size(); ++channel)
        if (defaultStyleIds[channel] < 0) defaultStyleIds[channel] = FallbackStyles[channel];
}

void MarkingSet::Relink(const Outline2D* finOutline) {
    for (auto& marking : markings) {
        if (marking.bandShape && finOutline) FitBandToFin(marking, *finOutline);
        else if (marking.bandShape) engine::Debug::LogError("A band marking belongs to no fin.");
        else if (marking.outline) marking.outline->Rebuild();
    }
}

MarkingPattern::MarkingPattern(SurfaceCode code) {
    surfaceCode = code;
    defaultStyleIds = NewPatternStyles;
}

void MarkingPattern::SetSurfaceCode(SurfaceCode code) {
    surfaceCode = code;
    for (auto& variant : variants) variant.surfaceCode = code;
}

void MarkingPattern::Relink(const Outline2D* finOutline) {
    MarkingSet::Relink(finOutline);
    for (auto& variant : variants) variant.Relink(finOutline);
}

}
