#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "sandbox/window/painter.h"
#include "sandbox/window/sdl.h"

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

  // Throws IoException if there is no display.
  explicit Window(std::shared_ptr<VirtualScreen> screen);
  ~Window() override;

  // Passes on the input since the last call. Closing the window quits the engine.
  void Poll(Engine& engine);
  void Show(Scene& scene);
  // Waits until a button is pressed, and returns its index. Closing the question presses the last one.
  std::size_t Ask(const std::string& question, const std::vector<std::string>& buttons);

 private:
  void FollowScreen();

  std::shared_ptr<VirtualScreen> _screen;
  SdlPointer<SDL_Window> _window;
  SdlPointer<SDL_Renderer> _renderer;
  std::unique_ptr<Painter> _painter;
  // Such a drag ignores the board: it would jump whenever the mouse crosses a box.
  bool _isPressedOutsideBoard = false;
};

// Saves the current frame as a PNG of the screen's size. Needs no display.
void SaveScreenshot(Scene& scene, const VirtualScreen& screen, const std::string& path);

}  // namespace qs::sandbox
