#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "ui/panels/ScreenId.h"
#include <functional>

namespace game {

struct ShowOptions {
    bool isClosable = true;              ///< by the player, with Escape or the close button
    std::function<void()> onDismissed;   ///< called once if the screen closes without an answer; may be empty
};

/// What a screen is opened with. Each screen derives its own, with what it shows and a `std::function` for its answer:
///
///     struct ColourPickerRequest : ScreenRequest {
///         engine::Color32 startColour;
///         std::function<void(engine::Color32)> chosen;
///         using ScreenRequest::ScreenRequest;
///     };
struct ScreenRequest : virtual Shared {
    ServiceContainer& context;
    const ScreenId screen;
    ShowOptions options;

    ScreenRequest(ServiceContainer& context, ScreenId screen, ShowOptions options = {})
        : context(context), screen(screen), options(std::move(options)) {}
    /// The title that the table of screens gives it, unless a request has its own.
    virtual Text GetTitle() const;
};

}
