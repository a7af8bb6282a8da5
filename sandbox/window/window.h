#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/object.h"
#include "sandbox/window/painter.h"
#include "sandbox/window/sdl.h"

union SDL_Event;

namespace qs {
class Engine;
class Scene;
class VirtualScreen;
}  // namespace qs

namespace qs::sandbox {

// Shows the scene and passes mouse and keyboard input to the engine. The window is resized when the client rotates the
// virtual screen, and the virtual screen is resized with the window.
class Window : public Object {
 public:
  static bool HasDisplay();

  // Throws IoException if there is no display. The window and the virtual screen shrink if the display is too small.
  explicit Window(std::shared_ptr<VirtualScreen> screen);
  ~Window() override;

  // Passes on the input since the last call. Closing the window quits the engine.
  void Poll(Engine& engine);
  bool IsMinimized() const { return _isMinimized; }

  void Show(Scene& scene);
  // Shows a question of the phone over the scene, and returns the index of the pressed answer once there is one. Until
  // then, call this every frame: the engine gets no input meanwhile. Escape gives the last answer.
  std::optional<std::size_t> Ask(Scene& scene, const std::string& question, const std::vector<std::string>& answers);

 private:
  // What the mouse does while its button is held.
  struct Hold {
    Board::Spot On;
    Vector2 Last;
    float Moved = 0;
    bool IsScrolling = false;
  };

  void Press(Engine& engine, Vector2 point);
  void Move(Engine& engine, Vector2 point);
  void Release(Engine& engine, Vector2 point);
  void LetGo(Engine& engine);
  bool Answer(const SDL_Event& event);
  void FollowScreen();

  std::shared_ptr<VirtualScreen> _screen;
  SdlPointer<SDL_Window> _window;
  SdlPointer<SDL_Renderer> _renderer;
  std::unique_ptr<Painter> _painter;
  std::optional<Hold> _hold;
  std::vector<Rectangle> _answers;  // the areas of the shown question's answers
  std::optional<std::size_t> _answer;
  std::optional<Vector2> _sizeBeforeTurn;
  bool _isMinimized = false;
};

// Saves the current frame as a PNG of the screen's size. Needs no display.
void SaveScreenshot(Scene& scene, const VirtualScreen& screen, const std::string& path);

}  // namespace qs::sandbox
