#include "engine/graphics/device/SurfacelessContext.h"
#include "base/Errors.h"
#include <dlfcn.h>
#include <epoxy/egl.h>

namespace engine {

static void Require(bool condition, const std::string& problem, const std::string& package) {
    if (!condition) throw game::Error("OpenGL can't be used: " + problem + ". Install the package " + package + ".");
}

static bool CanLoad(const char* library) { return dlopen(library, RTLD_LAZY); }

SurfacelessContext::SurfacelessContext() {
    // Each check comes before the first call that needs it, because libepoxy ends the program for a function that it can't find.
    Require(epoxy_has_egl(), "EGL is missing", "libegl1");
    Require(CanLoad("libOpenGL.so.0") || CanLoad("libGL.so.1"), "its library is missing", "libopengl0");
    Require(epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"), "EGL can't work without a display", "libegl-mesa0");

    display_ = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    Require(eglInitialize(display_, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_API), "there is no driver", "libgl1-mesa-dri");

    // clang-format off
    constexpr EGLint Core45[] = {
        EGL_CONTEXT_MAJOR_VERSION,       4,
        EGL_CONTEXT_MINOR_VERSION,       5,
        EGL_CONTEXT_OPENGL_PROFILE_MASK, EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT,
        EGL_NONE,
    };
    // clang-format on
    context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, Core45);
    auto isCurrent = context_ && eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_);
    if (context_ && !isCurrent) eglDestroyContext(display_, context_);
    Require(isCurrent, "the driver lacks version 4.5", "libgl1-mesa-dri");
}

SurfacelessContext::~SurfacelessContext() {
    // The display stays initialised: eglTerminate unloads the driver, which then leaks.
    eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(display_, context_);
}

}
