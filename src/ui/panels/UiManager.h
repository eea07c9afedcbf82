#pragma once
#include "api/IScreenEventListener.h"
#include "core/ObservableValue.h"
#include "ui/panels/ScreenPanel.h"
#include <span>
#include <vector>

namespace game {

class PopupLayer;

/// One screen: what builds it, and what it is called. All rows stand in `ui/screens/ScreenTable.cpp`.
struct ScreenRow {
    ScreenId screen;
    void (*build)(engine::GameObject& object);   ///< adds the screen's component and all its parts
    std::string_view titleKey;                   ///< empty: the request has its own title
    std::uint8_t listenerCode = 0;               ///< what `IScreenEventListener` gets
};

/// The open screens, in the order in which they cover each other.
///
///     services.Resolve<UiManager>().Open(New<ColourPickerRequest>(services, …));
class UiManager final : public virtual Shared {
public:
    /// The rows must outlive the manager.
    UiManager(ServiceContainer& context, std::span<const ScreenRow> screens) : context_(context), rows_(screens) {}

    /// The object on the canvas below which screens are opened. Without one nothing opens.
    void SetRoot(const Ref<engine::GameObject>& root) { root_ = root; }
    /// Returns an empty reference without one.
    Ref<engine::GameObject> Root() const { return root_.Lock(); }
    /// What lies above all screens. Null without a root.
    PopupLayer* Popups();
    /// Replaces the former listener.
    void SetListener(const Ref<IScreenEventListener>& listener) { listener_ = listener; }
    IScreenEventListener* GetListener() const { return listener_.Get(); }

    /// Builds the request's screen and shows it above the others. Logs an error and returns an empty reference for a screen without a row.
    Ref<ScreenView> Open(const Ref<ScreenRequest>& request);
    template <class TScreen> Ref<TScreen> OpenAs(const Ref<ScreenRequest>& request) { return As<TScreen>(Open(request)); }

    /// Returns the topmost open screen of the class, or an empty reference.
    template <class TScreen> Ref<TScreen> Find() const {
        for (auto screen = screens_.rbegin(); screen != screens_.rend(); ++screen)
            if (auto found = dynamic_cast<TScreen*>(screen->Get())) return found;
        return {};
    }
    const std::vector<Ref<ScreenView>>& OpenScreens() const { return screens_; }
    // Notices don't count in these: they cover nothing.
    int OpenScreenCount() const;
    /// Returns the screen that lies above the others, or null.
    ScreenView* Topmost() const;
    /// Brings an open screen to the front.
    void Activate(ScreenView& screen);
    /// Moves an open screen below another object, such as the place that a panel has for it.
    void Attach(ScreenView& screen, engine::Transform& parent);
    /// Closes all screens without answers, the topmost first, also those that the player can't close.
    void CloseAll();
    /// Closes the open screens of this kind.
    void Close(ScreenId screen);
    /// What Escape does while screens are open: the topmost gets a close request. Returns whether there was one.
    bool CloseTopmost();

    /// Whether an open screen shows something else in place of the tank. The panels over the tank are closed then.
    IObservableProperty<bool>& IsTankCovered() { return isTankCovered_; }

    /// While something is dragged or an invisible view waits for a click, keys and the idle time rest.
    bool IsBlocking() const { return blockCount_ > 0; }
    void BeginBlock() { ++blockCount_; }
    void EndBlock() { --blockCount_; }

    /// Returns null for a screen without a row.
    const ScreenRow* FindRow(ScreenId screen) const;

private:
    friend class ScreenView;
    /// Takes the keyboard and the pointer from whatever has them, unless something is being dragged.
    void ResetFocus() const;
    /// Takes the screen out of the list and lets it disappear.
    void Remove(ScreenView& screen);
    void RefreshTankCovered();

    ServiceContainer& context_;
    std::span<const ScreenRow> rows_;
    WeakRef<engine::GameObject> root_;
    WeakRef<PopupLayer> popups_;
    Ref<IScreenEventListener> listener_;
    std::vector<Ref<ScreenView>> screens_;
    ObservableValue<bool> isTankCovered_;
    int blockCount_ = 0;
};

}
