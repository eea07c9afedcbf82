#pragma once
#include "ui/panels/ScreenRequest.h"

namespace game {

/// What the player tells about a tank that is to be shared.
struct WorkshopUploadFields {
    std::string title{};
    std::string description{};
    std::string changeNote{};
    bool allowsCopies = false;   ///< by those who subscribe to it
};

/// Opens the form in which the player describes a tank before it is shared. `submit` gets the filled form once, after it has closed.
struct WorkshopUploadRequest final : ScreenRequest {
    const WorkshopUploadFields start;
    const std::function<void(const WorkshopUploadFields&)> submit;

    WorkshopUploadRequest(ServiceContainer& context, WorkshopUploadFields start, std::function<void(const WorkshopUploadFields&)> submit)
        : ScreenRequest(context, ScreenId::WorkshopUpload), start(std::move(start)), submit(std::move(submit)) {}
};

}
