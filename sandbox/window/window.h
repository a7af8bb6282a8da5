#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "sandbox/window/painter.h"
#include "sandbox/window/sdl.h"

namespace qs {
class Engine;
class Scene;
class VirtualScreen;
}  // namespace qs

namespace qs::sandbox {

// Shows the scene, and tells the engine what mouse and keyboard do. It follows the screen when the client turns that,
// and the screen follows it when the player resizes it.
class Window : public Object {
 public:
  static bool HasDisplay();

  // Throws IoException where there is no display.
  explicit Window(std::shared_ptr<VirtualScreen> screen);
  ~Window() override;

  // Hands over what happened since the last call. A closed window quits the engine.
  void Poll(Engine& engine);
  void Show(Scene& scene);

 private:
  void FollowScreen();

  std::shared_ptr<VirtualScreen> _screen;
  SdlPointer<SDL_Window> _window;
  SdlPointer<SDL_Renderer> _renderer;
  std::unique_ptr<Painter> _painter;
};

// Writes what is seen now as a PNG, in the screen's size. Needs no display.
void SaveScreenshot(Scene& scene, const VirtualScreen& screen, const std::string& path);

}  // namespace qs::sandbox
