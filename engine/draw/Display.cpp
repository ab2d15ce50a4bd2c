#include "engine/draw/Display.h"

#include <stdexcept>

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL.h>
#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/draw/gl/Gl.h"

namespace engine {
namespace {

constexpr int DepthBits = 24;

class WindowDisplay final : public Display {
public:
    void Open(const std::string& title, glm::ivec2 size) {
        _hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        Require(_hasVideo, "there is no desktop to show it on");
        // Without a desktop SDL falls back on drivers whose windows nobody can see.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if ((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
            throw std::runtime_error("Cannot open a window: there is no desktop to show it on.");

        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
            SDL_GL_SetAttribute(channel, 8);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, DepthBits);
        _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                   SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        _context = _window ? SDL_GL_CreateContext(_window) : nullptr;
        Require(_context, "the graphics driver offers no OpenGL ES 3");
        SDL_GL_SetSwapInterval(1);
        FollowSize();
    }

    ~WindowDisplay() override {
        if (_context)
            SDL_GL_DeleteContext(_context);
        if (_window)
            SDL_DestroyWindow(_window);
        if (_hasVideo)
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    SDL_Window* Window() const override { return _window; }

    void Resize(glm::ivec2 size) override {
        SDL_SetWindowSize(_window, size.x, size.y);
        FollowSize();
    }

    void FollowSize() override {
        glm::ivec2 size;
        SDL_GL_GetDrawableSize(_window, &size.x, &size.y);
        Screen::SetSize(size);
    }

    void Present() override { SDL_GL_SwapWindow(_window); }

private:
    static void Require(bool holds, std::string_view otherwise) {
        if (!holds)
            throw std::runtime_error(fmt::format("Cannot open a window: {} ({}).", otherwise, SDL_GetError()));
    }

    bool _hasVideo = false;
    SDL_Window* _window = nullptr;
    SDL_GLContext _context = nullptr;
};

class OffScreenDisplay final : public Display {
public:
    void Open(glm::ivec2 size) {
        // The device is never terminated: that would unload the driver, which is slow to load again and forgets to free
        // memory.
        _device = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        Require(eglInitialize(_device, nullptr, nullptr), "no EGL driver works without a desktop");

        // clang-format off
        constexpr EGLint Wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT,
                                     EGL_BUFFER_SIZE, 24, EGL_DEPTH_SIZE, DepthBits, EGL_NONE};
        // clang-format on
        constexpr EGLint Version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        EGLint found = 0;
        if (eglChooseConfig(_device, Wanted, &_config, 1, &found) && found > 0)
            _context = eglCreateContext(_device, _config, EGL_NO_CONTEXT, Version);
        Require(_context, "the graphics driver offers no OpenGL ES 3");
        Resize(size);
    }

    ~OffScreenDisplay() override {
        eglMakeCurrent(_device, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroySurface(_device, _surface);
        eglDestroyContext(_device, _context);
    }

    void Resize(glm::ivec2 size) override {
        size = glm::max(size, 1);
        const EGLint sides[] = {EGL_WIDTH, size.x, EGL_HEIGHT, size.y, EGL_NONE};
        const EGLSurface surface = eglCreatePbufferSurface(_device, _config, sides);
        Require(surface && eglMakeCurrent(_device, surface, surface, _context), "the picture is too large");
        if (const EGLSurface old = std::exchange(_surface, surface))
            eglDestroySurface(_device, old);
        Screen::SetSize(size);
    }

    void Present() override { glFinish(); }

private:
    static void Require(bool holds, std::string_view otherwise) {
        if (!holds)
            throw std::runtime_error(fmt::format("Cannot draw off screen: {} (EGL {:#x}).", otherwise, eglGetError()));
    }

    EGLDisplay _device = EGL_NO_DISPLAY;
    EGLConfig _config = nullptr;
    EGLContext _context = EGL_NO_CONTEXT;
    EGLSurface _surface = EGL_NO_SURFACE;
};

}  // namespace

std::unique_ptr<Display> Display::OpenWindow(const std::string& title, glm::ivec2 size) {
    auto display = std::make_unique<WindowDisplay>();
    display->Open(title, size);
    return display;
}

std::unique_ptr<Display> Display::OpenOffScreen(glm::ivec2 size) {
    auto display = std::make_unique<OffScreenDisplay>();
    display->Open(size);
    return display;
}

Display::~Display() {
    gl::ContextEnded();
}

Bitmap Display::ReadPicture() const {
    const gl::RenderTarget screen;
    const glm::ivec2 size = screen.Size();
    std::vector<Pixel> pixels(static_cast<size_t>(size.x) * size.y);
    screen.Bind();
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());

    const auto row = [&](int y) { return pixels.data() + y * size.x; };
    for (int y = 0; y < size.y / 2; ++y)
        std::swap_ranges(row(y), row(y + 1), row(size.y - 1 - y));
    for (Pixel& pixel : pixels)
        pixel.a = 255;
    return {size, std::move(pixels)};
}

}  // namespace engine
