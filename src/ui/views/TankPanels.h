#pragma once
#include "api/kinds/UiMode.h"
#include "core/ContextBehaviour.h"
#include "ui/kit/Box.h"
#include <array>
#include <span>

namespace game {

class ClickCatcher;
class ModePanel;
class UiService;

/// Where a panel stands over the tank. Those of one place stand one below the other, but actions side by side. The middle stays free.
enum class PanelPlace : std::uint8_t {
    Scene,       ///< the whole window, behind all others: for what takes the pointer, and what stands beside things in the tank
    Actions,     ///< at the upper left
    List,        ///< beside the actions, and down to the hints
    Hints,       ///< at the lower left, or beside the actions while the selected decoration stands there; without a surface
    Inspector,   ///< at the upper right
    Tools,       ///< in the middle of the lower edge
};

/// When a panel is open, and what builds it.
struct PanelRow {
    /// Adds the panel's component and all its parts to a column that stands in its place, on glass but for `Scene` and `Hints`.
    Ref<ModePanel> (*build)(const Box& at);
    PanelPlace place;
    bool (*modes)(UiMode mode);                         ///< such as `UiModes::Is<ModeRole::Ground>`
    bool (*condition)(const UiService& ui) = nullptr;   ///< about the selection and the target; missing: none
};

/// All panels over the living tank. Builds each when it first opens. While no game runs or a screen covers the tank, none is open.
///
///     TankPanels::AddTo(*canvas, services, GetPanelTable());   // below the screens
class TankPanels final : public ContextBehaviour {
public:
    /// The rows must outlive the panels, and the `UiService` must be registered.
    static Ref<TankPanels> AddTo(engine::GameObject& canvas, ServiceContainer& context, std::span<const PanelRow> rows);

    /// Returns null while the row's panel is closed.
    Ref<ModePanel> FindOpen(std::size_t row) const;
    /// Whether no panel but those of `Scene` covers any of the area, which is relative to the pivot of `window`.
    bool IsFree(const engine::RectTransform& window, const engine::Rect& area) const;

    void LateUpdate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    static constexpr std::size_t PlaceCount = std::size_t(PanelPlace::Tools) + 1;

    void BuildPlaces();
    Ref<engine::GameObject> BuildPart(PanelPlace place) const;
    void ForEachSource(const Handler<>& handler, bool subscribes) const;
    void OnChanged();
    void Apply();
    /// Keeps presses from the open panels for a moment. They have come back under the pointer, and the player still means what was there.
    void BeginShielding();
    void EndShielding();
    void PlaceHints();
    /// Whether the selected decoration would stand behind hints of this size at the lower left.
    bool IsSelectionBehindHints(const engine::Vector2& corner, const engine::Vector2& size) const;

    std::span<const PanelRow> rows_;
    std::vector<Ref<engine::GameObject>> parts_;   ///< one for each row, inactive while its panel is closed
    std::vector<Ref<ModePanel>> panels_;           ///< the same, empty until it first opens
    std::array<Ref<engine::GameObject>, PlaceCount> places_;
    std::vector<Ref<ClickCatcher>> shields_;
    double shieldedUntil_ = 0;
    bool wereButtonsHidden_ = false;
    bool areHintsAbove_ = false;
    bool isApplying_ = false;
    bool hasChanged_ = false;   ///< set when a change arrives while the panels are being updated
};

}
