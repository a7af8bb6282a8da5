/*
 * Runs the engine in a desktop window: SDL events become pointer, key and text input, and a
 * Painter shows the scene. The mouse acts as one finger. A press keeps the place it hit in _hold,
 * and later moves and the release go through that same place until the drag turns into scrolling.
 * A question needs Ask and Poll in turns: Ask paints it and stores the areas of its answers, Poll
 * turns a press into _answer, and the next Ask returns it. SaveScreenshot draws a scene in the
 * same way without a window.
 */
#include "sandbox/window/window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string_view>
#include <utility>

#include "base/exception.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "sandbox/games/native_game_screen.h"

namespace qs::sandbox {
namespace {

constexpr int kFinger = 0;  // on a phone, there is no mouse
constexpr float kWheelStep = 1;
constexpr float kPanelWheelStep = 60;  // in pixels
// How far a press may move, in pixels, before it counts as scrolling.
constexpr float kScrollThreshold = 8;
constexpr int kTitleBar = 60;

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
      // SDL gives keys with a character their ASCII code, which Key has to share for this cast.
      // The codes of other keys lie far above 128, and 0 stands for an unknown key.
      return code > 0 && code < 128 ? std::optional(static_cast<Key>(code)) : std::nullopt;
  }
}

Vector2 PointOf(const auto& event) { return {static_cast<float>(event.x), static_cast<float>(event.y)}; }

// Reduces the screen to the largest of its shape for which the display has room.
void FitInto(int display, VirtualScreen& screen) {
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(display, &room) != 0) return;
  const Vector2 size = screen.Size();
  // A screen of 1080 by 1920 in a room of 1920 by 1080 gets the smaller of 1.78 and 1020 / 1920 =
  // 0.53, and becomes 573 by 1020. A screen that fits is not enlarged.
  const float scale = std::min(static_cast<float>(room.w) / size.X, static_cast<float>(room.h - kTitleBar) / size.Y);
  if (scale < 1) screen.Reshape(static_cast<int>(size.X * scale), static_cast<int>(size.Y * scale));
}

[[noreturn]] void Refuse(const std::string& what) { throw IoException(what + ": " + SDL_GetError()); }

}  // namespace

bool Window::HasDisplay() {
  // Check the environment first: the video libraries print errors when they find no display.
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY") && !std::getenv("SDL_VIDEODRIVER")) return false;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  const bool isSeen = driver != "offscreen" && driver != "dummy";
  // SDL counts the uses of a subsystem, so this check doesn't close the video of a window that is
  // already open.
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return isSeen;
}

Window::Window(std::shared_ptr<VirtualScreen> screen) : _screen(std::move(screen)) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Refuse("There is no display");
  // Comes before the window is created, because the window takes its size from the screen.
  FitInto(0, *_screen);
  _window.reset(SDL_CreateWindow("Quellstar", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, _screen->Width(),
                                 _screen->Height(), SDL_WINDOW_RESIZABLE));
  if (!_window) Refuse("The window doesn't open");
  _renderer.reset(SDL_CreateRenderer(_window.get(), -1, 0));
  if (!_renderer) Refuse("Nothing can be drawn in the window");
  _painter = std::make_unique<Painter>(*_renderer);
  // SDL sends the SDL_TEXTINPUT events that Poll passes on only while text input is on.
  SDL_StartTextInput();
}

Window::~Window() {
  // The textures of the painter belong to the renderer and the renderer to the window, so they go
  // in this order, and all of them before the video subsystem.
  _painter.reset();
  _renderer.reset();
  _window.reset();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Poll(Engine& engine) {
  auto& input = engine.Get<InputSystem>();
  for (SDL_Event event; SDL_PollEvent(&event);) {
    if (!_answers.empty() && Answer(event)) continue;
    switch (event.type) {
      case SDL_QUIT:
        engine.Quit();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Press(engine, PointOf(event.button));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Release(engine, PointOf(event.button));
        break;
      case SDL_MOUSEMOTION:
        // Without a press there is nothing to move, since a finger doesn't hover.
        if (_hold) Move(engine, PointOf(event.motion));
        break;
      case SDL_MOUSEWHEEL: {
        const Vector2 point(static_cast<float>(event.wheel.mouseX), static_cast<float>(event.wheel.mouseY));
        Board& board = _painter->GetBoard();
        // A panel under the mouse takes the wheel before the scene does. One notch down is -1 and
        // scrolls it by 60.
        if (board.Scroll(point, -event.wheel.preciseY * kPanelWheelStep)) break;
        // A strip that scrolls sideways moves on when the wheel turns down, as a list does.
        const float sideways = event.wheel.preciseX == 0 ? event.wheel.preciseY : event.wheel.preciseX;
        input.Scroll(board.Find(engine.GetScene(), point).ToScene(point),
                     Vector2(sideways, event.wheel.preciseY) * kWheelStep);
        break;
      }
      case SDL_KEYDOWN:
        // Repeats of a held key are dropped here; repeated letters still arrive as text.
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
          _screen->Reshape(event.window.data1, event.window.data2);
        } else if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
          _isMinimized = true;
        } else if (event.window.event == SDL_WINDOWEVENT_RESTORED) {
          _isMinimized = false;
        } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
          engine.Focus(true);
        } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
          // The release may go to another window, so the press is cancelled instead of waiting for
          // it.
          LetGo(engine);
          engine.Focus(false);
        }
        break;
    }
  }
}

void Window::Press(Engine& engine, Vector2 point) {
  // The place is looked up once. A drag that leaves it is still converted as if it were on it.
  _hold = {_painter->GetBoard().Find(engine.GetScene(), point), point};
  engine.Get<InputSystem>().PressPointer(kFinger, _hold->On.ToScene(point));
}

// A drag on a panel that can be scrolled moves its boxes, and no longer presses one.
void Window::Move(Engine& engine, Vector2 point) {
  // Positive when the pointer goes up: from 300 to 290 gives 10, which scrolls further down the
  // panel.
  const float up = std::exchange(_hold->Last, point).Y - point.Y;
  _hold->Moved += up;
  // Scrolling by 0 moves nothing and just asks whether there is a panel here that can scroll.
  // Moving up and back down cancels out in the sum.
  if (!_hold->IsScrolling && std::abs(_hold->Moved) > kScrollThreshold && _painter->GetBoard().Scroll(point, 0)) {
    engine.Get<InputSystem>().CancelPointer(kFinger);
    _hold->IsScrolling = true;
  }
  if (_hold->IsScrolling) {
    _painter->GetBoard().Scroll(point, up);
  } else {
    engine.Get<InputSystem>().MovePointer(kFinger, _hold->On.ToScene(point));
  }
}

void Window::Release(Engine& engine, Vector2 point) {
  // A drag that scrolled was already cancelled in Move, so there is no press left to release.
  if (_hold && !_hold->IsScrolling) engine.Get<InputSystem>().ReleasePointer(kFinger, _hold->On.ToScene(point));
  _hold.reset();
}

void Window::LetGo(Engine& engine) {
  if (_hold && !_hold->IsScrolling) engine.Get<InputSystem>().CancelPointer(kFinger);
  _hold.reset();
}

void Window::Show(Scene& scene) {
  // Has to come first, as it may still change the size of the screen that is then drawn.
  FollowScreen();
  NativeGameScreen::StartDrawing(scene);
  _painter->Paint(ListDrawing(scene));
  SDL_RenderPresent(_renderer.get());
}

// The client rotated the screen, or the window has not followed yet. When the client rotates back, the window returns
// to the size that the player gave it.
void Window::FollowScreen() {
  int width = 0, height = 0;
  SDL_GetWindowSize(_window.get(), &width, &height);
  if (width == _screen->Width() && height == _screen->Height()) return;
  // Keeps the present size for the next turn and takes the one from the last. A window of 600 by
  // 1000 is stored when the client turns to landscape; on the way back, it has the shape of the
  // screen again and is restored.
  const auto before = std::exchange(_sizeBeforeTurn, Vector2(static_cast<float>(width), static_cast<float>(height)));
  if (before && (before->X > before->Y) == (_screen->Width() > _screen->Height())) {
    _screen->Reshape(static_cast<int>(before->X), static_cast<int>(before->Y));
  }
  // The index is negative if SDL can't tell the display; the first one is used then.
  const int display = std::max(SDL_GetWindowDisplayIndex(_window.get()), 0);
  FitInto(display, *_screen);
  SDL_RestoreWindow(_window.get());  // a maximised window cannot be resized
  SDL_SetWindowSize(_window.get(), _screen->Width(), _screen->Height());
  const int center = static_cast<int>(SDL_WINDOWPOS_CENTERED_DISPLAY(display));
  SDL_SetWindowPosition(_window.get(), center, center);
  SDL_GetWindowSize(_window.get(), &width, &height);  // the window manager may have refused
  // The screen gives in to the real size of the window. Otherwise they would differ in the next
  // frame too, and the window would be resized again and again.
  if (width != _screen->Width() || height != _screen->Height()) _screen->Reshape(width, height);
}

std::optional<std::size_t> Window::Ask(Scene& scene, const std::string& question,
                                       const std::vector<std::string>& answers) {
  _painter->Paint(ListDrawing(scene));
  // The areas are renewed at each call, so they follow a window that changes its size while the
  // question is open.
  _answers = _painter->PaintQuestion(question, answers);
  SDL_RenderPresent(_renderer.get());
  // Without areas, Poll stops offering events to the question, and input reaches the engine again.
  if (_answer) _answers.clear();
  return std::exchange(_answer, std::nullopt);
}

// Returns whether the event was meant for the question.
bool Window::Answer(const SDL_Event& event) {
  if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT) {
    const auto pressed =
        std::ranges::find_if(_answers, [&](const Rectangle& each) { return each.Contains(PointOf(event.button)); });
    // A press beside the answers leaves the question open.
    if (pressed != _answers.end()) _answer = pressed - _answers.begin();
  } else if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_ESCAPE) {
    // Escape chooses the last answer. Poll calls this only with at least one, so the index can't
    // wrap around.
    _answer = _answers.size() - 1;
  }
  // Releases of buttons and keys are not among these, so what was held before the question still
  // gets released in the engine. Closing and resizing the window keep working too.
  const auto mine = {SDL_MOUSEBUTTONDOWN, SDL_MOUSEMOTION, SDL_MOUSEWHEEL, SDL_KEYDOWN, SDL_TEXTINPUT};
  return std::ranges::find(mine, event.type) != mine.end();
}

void SaveScreenshot(Scene& scene, const VirtualScreen& screen, const std::string& path) {
  const SdlPointer<SDL_Surface> surface(
      SDL_CreateRGBSurfaceWithFormat(0, screen.Width(), screen.Height(), 32, SDL_PIXELFORMAT_RGBA32));
  if (!surface) Refuse("There is no room for the picture");
  // The renderer draws into the surface, which is declared first so that it is destroyed last.
  const SdlPointer<SDL_Renderer> renderer(SDL_CreateSoftwareRenderer(surface.get()));
  if (!renderer) Refuse("Nothing can be drawn");
  NativeGameScreen::StartDrawing(scene);
  Painter(*renderer).Paint(ListDrawing(scene));
  // SDL may hold drawing back in a queue, and the surface has to be complete before it is saved.
  SDL_RenderFlush(renderer.get());
  if (IMG_SavePNG(surface.get(), path.c_str()) != 0) Refuse(path);
}

}  // namespace qs::sandbox
