#include "sandbox/window/window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstdlib>
#include <optional>

#include "base/exception.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "sandbox/games/native_game_screen.h"

namespace qs::sandbox {
namespace {

constexpr int kMouse = 0;
constexpr float kPixelsPerWheelStep = 1;

std::optional<Key> KeyOf(SDL_Keycode code) {
  switch (code) {
    case SDLK_BACKSPACE:
    case SDLK_TAB:
    case SDLK_RETURN:
    case SDLK_ESCAPE:
    case SDLK_BACKQUOTE:
    case SDLK_DELETE:
      return static_cast<Key>(code);
    case SDLK_AC_BACK:
      return Key::Back;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    default:
      return code > 0 && code < 128 ? std::optional(static_cast<Key>(code)) : std::nullopt;
  }
}

[[noreturn]] void Refuse(const std::string& what) { throw IoException(what + ": " + SDL_GetError()); }

}  // namespace

bool Window::HasDisplay() {
  // Check the environment first: the video libraries print errors when they find no display.
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY") && !std::getenv("SDL_VIDEODRIVER")) return false;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  const bool isSeen = driver != "offscreen" && driver != "dummy";
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return isSeen;
}

Window::Window(std::shared_ptr<VirtualScreen> screen) : _screen(std::move(screen)) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Refuse("There is no display");
  _window.reset(SDL_CreateWindow("Quellstar", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, _screen->Width(),
                                 _screen->Height(), SDL_WINDOW_RESIZABLE));
  if (!_window) Refuse("The window doesn't open");
  _renderer.reset(SDL_CreateRenderer(_window.get(), -1, 0));
  if (!_renderer) Refuse("Nothing can be drawn in the window");
  _painter = std::make_unique<Painter>(*_renderer);
  SDL_StartTextInput();
}

Window::~Window() {
  _painter.reset();
  _renderer.reset();
  _window.reset();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Poll(Engine& engine) {
  auto& input = engine.Get<InputSystem>();
  const auto plain = [&](int x, int y) {
    return Vector2(static_cast<float>(x), static_cast<float>(_screen->Height() - y));
  };
  const auto at = [&](int x, int y) {
    if (_isPressedOutsideBoard) return plain(x, y);
    return _painter->GetBoard().ToScene(engine.GetScene(), Vector2(static_cast<float>(x), static_cast<float>(y)));
  };
  for (SDL_Event event; SDL_PollEvent(&event);) {
    switch (event.type) {
      case SDL_QUIT:
        engine.Quit();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        input.PressPointer(kMouse, at(event.button.x, event.button.y));
        _isPressedOutsideBoard = at(event.button.x, event.button.y) == plain(event.button.x, event.button.y);
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        input.ReleasePointer(kMouse, at(event.button.x, event.button.y));
        _isPressedOutsideBoard = false;
        break;
      case SDL_MOUSEMOTION:
        input.MovePointer(kMouse, at(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEWHEEL:
        input.Scroll(at(event.wheel.mouseX, event.wheel.mouseY),
                     Vector2(event.wheel.preciseX, event.wheel.preciseY) * kPixelsPerWheelStep);
        break;
      case SDL_KEYDOWN:
        if (const auto key = KeyOf(event.key.keysym.sym); key && !event.key.repeat) input.PressKey(*key);
        break;
      case SDL_KEYUP:
        if (const auto key = KeyOf(event.key.keysym.sym)) input.ReleaseKey(*key);
        break;
      case SDL_TEXTINPUT:
        input.TypeText(event.text.text);
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
          _screen->Resize(event.window.data1, event.window.data2);
        } else if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
          engine.Pause(true);
        } else if (event.window.event == SDL_WINDOWEVENT_RESTORED) {
          engine.Pause(false);
        } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
          engine.Focus(true);
        } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
          engine.Focus(false);
        }
        break;
    }
  }
}

void Window::Show(Scene& scene) {
  FollowScreen();
  NativeGameScreen::StartDrawing(scene);
  _painter->Paint(ListDrawing(scene));
  SDL_RenderPresent(_renderer.get());
}

void Window::FollowScreen() {
  int width = 0, height = 0;
  SDL_GetWindowSize(_window.get(), &width, &height);
  if (width != _screen->Width() || height != _screen->Height()) {
    SDL_SetWindowSize(_window.get(), _screen->Width(), _screen->Height());
  }
}

std::size_t Window::Ask(const std::string& question, const std::vector<std::string>& buttons) {
  std::vector<SDL_MessageBoxButtonData> data;
  for (const std::string& each : buttons) data.push_back({0, static_cast<int>(data.size()), each.c_str()});
  const SDL_MessageBoxData box{.window = _window.get(),
                               .title = "Quellstar",
                               .message = question.c_str(),
                               .numbuttons = static_cast<int>(data.size()),
                               .buttons = data.data()};
  int pressed = -1;
  SDL_ShowMessageBox(&box, &pressed);
  return pressed < 0 ? buttons.size() - 1 : static_cast<std::size_t>(pressed);
}

void SaveScreenshot(Scene& scene, const VirtualScreen& screen, const std::string& path) {
  const SdlPointer<SDL_Surface> surface(
      SDL_CreateRGBSurfaceWithFormat(0, screen.Width(), screen.Height(), 32, SDL_PIXELFORMAT_RGBA32));
  if (!surface) Refuse("There is no room for the picture");
  const SdlPointer<SDL_Renderer> renderer(SDL_CreateSoftwareRenderer(surface.get()));
  if (!renderer) Refuse("Nothing can be drawn");
  NativeGameScreen::StartDrawing(scene);
  Painter(*renderer).Paint(ListDrawing(scene));
  SDL_RenderFlush(renderer.get());
  if (IMG_SavePNG(surface.get(), path.c_str()) != 0) Refuse(path);
}

}  // namespace qs::sandbox
