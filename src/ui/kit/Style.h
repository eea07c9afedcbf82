#pragma once
#include "engine/math/Color.h"

/// The look of every screen: nothing above this folder has a colour, a type size or a duration of its own.
/// Lengths are units of the canvas: pixels on a screen 1080 high. Every screen fits into 1600 by 900 units.
namespace game::Style {

using engine::Color;

constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
}

// Surfaces
inline constexpr Color Glass = Hex(0x0B1820, 0.70f);       ///< panels, over the blurred tank
inline constexpr Color DeepGlass = Hex(0x0C1A23, 0.86f);   ///< dialogs, open lists and hover texts, above other panels
inline constexpr Color Edge = Hex(0xFFFFFF, 0.14f);        ///< a panel's border
inline constexpr Color Shadow = Hex(0x02070A, 0.50f);
inline constexpr Color Dim = Hex(0x030A0F, 0.50f);     ///< the screen behind a dialog
inline constexpr Color Shade = Hex(0x04141C, 0.62f);   ///< behind texts that stand on the scene itself
inline constexpr Color Ground = Hex(0x0A2733);         ///< the screen while there is no scene yet
inline constexpr Color Card = Hex(0xFFFFFF, 0.045f);   ///< things that belong together on a panel
inline constexpr Color Fill = Hex(0xFFFFFF, 0.085f);   ///< plain buttons, and rows under the pointer
inline constexpr Color Field = Hex(0x000000, 0.25f);   ///< text fields
inline constexpr Color Track = Hex(0xFFFFFF, 0.14f);   ///< sliders and switches that are off
inline constexpr Color Line = Hex(0xFFFFFF, 0.08f);
inline constexpr Color Lit = Hex(0x6FE0CF, 0.20f);          ///< buttons of the present mode
inline constexpr Color Chosen = Hex(0x6FE0CF, 0.13f);       ///< behind the chosen item of a list
inline constexpr Color ChosenEdge = Hex(0x6FE0CF, 0.75f);   ///< its border

// Texts and signs
inline constexpr Color Ink = Hex(0xEDF5F6);
inline constexpr Color SoftInk = Hex(0xA3B8BF);            ///< captions, units, placeholders
inline constexpr Color Accent = Hex(0x6FE0CF);             ///< what is chosen, and the one main action of a screen
inline constexpr Color Selection = Hex(0x6FE0CF, 0.35f);   ///< behind selected text
inline constexpr Color OnAccent = Hex(0x06231F);
inline constexpr Color Warning = Hex(0xFFC46B);   ///< values that are off; never a surface
inline constexpr Color Danger = Hex(0xFF8577);    ///< values that are bad

// Type sizes
inline constexpr float DisplaySize = 84;
inline constexpr float TitleSize = 30;
inline constexpr float MenuSize = 27;
inline constexpr float HeadingSize = 22;
inline constexpr float BodySize = 19;
inline constexpr float CaptionSize = 16;
inline constexpr float IconSize = 24;

// Distances
inline constexpr float Tight = 6;
inline constexpr float Small = 12;
inline constexpr float Medium = 20;
inline constexpr float Large = 32;
inline constexpr float PanelPadding = 28;
inline constexpr float ScreenMargin = 24;   ///< between panels and the edges of the screen
inline constexpr float TitleMargin = 104;   ///< the same in the title menu

// Sizes
inline constexpr float ControlHeight = 48;
inline constexpr float RowHeight = 64;
inline constexpr float TrackHeight = 6;
inline constexpr float SidePanelWidth = 360;   ///< inspectors and side lists
inline constexpr float PanelRadius = 24;
inline constexpr float CardRadius = 16;
inline constexpr float ControlRadius = 14;
inline constexpr float SmallRadius = 8;
inline constexpr float ShadowSize = 36;
inline constexpr float ShadowDrop = 12;

// Seconds
inline constexpr float HoverTime = 0.12f;
inline constexpr float ToggleTime = 0.15f;
inline constexpr float PanelTime = 0.2f;
inline constexpr float TooltipDelay = 0.5f;

}
