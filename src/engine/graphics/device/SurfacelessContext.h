#pragma once

namespace engine {

/// An OpenGL 4.5 core context that needs no display. It is current on the creating thread for as long as it exists.
class SurfacelessContext {
public:
    /// Throws `Error`, naming the package to install, when there is no such context.
    SurfacelessContext();
    SurfacelessContext(const SurfacelessContext&) = delete;
    SurfacelessContext& operator=(const SurfacelessContext&) = delete;
    ~SurfacelessContext();

private:
    void* display_ = nullptr;
    void* context_ = nullptr;
};

}
