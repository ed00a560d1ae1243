#include "engine/device/offscreen_context.h"

#include <epoxy/egl.h>

#include <cstdlib>
#include <stdexcept>

namespace play {

namespace {

/// Makes pictures the same on every machine: the processor draws them, and uses only instructions that all processors
/// have, since the others round differently. Live pictures may use everything that this processor has.
void ChooseRasteriser(bool live) {
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
  setenv("GALLIUM_DRIVER", "llvmpipe", 1);
  if (live) return;
  setenv("GALLIUM_OVERRIDE_CPU_CAPS", "sse4.1", 1);
  setenv("LP_NATIVE_VECTOR_WIDTH", "128", 1);
}

}  // namespace

OffscreenContext::OffscreenContext(bool live) {
  ChooseRasteriser(live);
  const auto fail = [](const char* what) {
    throw std::runtime_error(std::string("Without a display the game is drawn by Mesa's software rasteriser, and ") +
                             what + ". Install the packages libegl1 and libgl1-mesa-dri.");
  };
  // This has to be the first call: if the EGL library is missing, any other call would end the program.
  if (!epoxy_has_egl()) fail("its library EGL is missing");
  if (!epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
    fail("this EGL can't draw without a display");
  display_ = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
  if (!display_ || !eglInitialize(display_, nullptr, nullptr)) fail("it can't be started");
  eglBindAPI(EGL_OPENGL_ES_API);
  const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
  const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
  EGLConfig config = nullptr;
  EGLint count = 0;
  if (eglChooseConfig(display_, wanted, &config, 1, &count) && count > 0)
    context_ = eglCreateContext(display_, config, EGL_NO_CONTEXT, version);
  if (!context_ || !eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_)) fail("it has no OpenGL ES 3");
}

OffscreenContext::~OffscreenContext() {
  eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(display_, context_);
  // Never close the display: EGL returns the same one each time, and its driver leaks memory when it is unloaded.
}

}  // namespace play
