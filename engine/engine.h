#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "base/event.h"
#include "base/object.h"
#include "engine/frame_time.h"

namespace qs {

class FrameWaits;
class Scene;

// The moments of a frame, in their order. A moment's component hooks run before its listeners, except for OnAnimated.
enum class Moment {
  Begin,     // time advances; results from other threads and requests are delivered
  Input,     // touches and keys
  Routines,  // waits and routines that are due
  Update,    // starts, fixed steps and updates of the components
  Animate,   // tweens and animators write their values, then OnAnimated is called
  LateUpdate,
  Layout,
  Render,
  End,      // after rendering
  Destroy,  // objects destroyed in this frame are removed
  Count,
};

// Runs the client frame by frame. `play` steps it in real time, and tests step it manually. Only one exists at a time.
class Engine : public Object {
 public:
  Engine();
  ~Engine() override;
  static Engine& Current();
  static bool IsRunning();

  // Runs one frame that took `seconds` of real time.
  void Step(float seconds);

  const FrameTime& Time() const { return _time; }
  void SetTimeScale(float scale) { _time.Scale = scale; }

  Scene& GetScene() { return *_scene; }
  FrameWaits& Waits() { return *_waits; }
  Event<>& At(Moment moment) { return _moments[static_cast<std::size_t>(moment)]; }

  // Returns the engine's only instance of a system. It is created on first use, with the engine as its argument.
  template <class System>
  System& Get() {
    auto& slot = _systems[TypeKey::Of<System>()];
    if (!slot) {
      auto made = std::make_shared<System>(*this);
      _systems[TypeKey::Of<System>()] = made;
      return *made;
    }
    return *static_cast<System*>(slot.get());
  }

  // The application goes to the background or returns, gains or loses focus, quits, or runs short of memory.
  void Pause(bool paused);
  void Focus(bool focused);
  void Quit();
  void ReportLowMemory();
  Event<bool> Paused;
  Event<bool> Focused;
  Event<> Quitting;
  Event<> LowMemory;
  bool IsPaused() const { return _isPaused; }
  bool HasQuit() const { return _hasQuit; }

  // Another application opens this one by a link. On a phone, that happens before the client leaves the background.
  void OpenLink(const std::string& url) { LinkOpened(url); }
  Event<const std::string&> LinkOpened;

  // Raised when a hook, a routine or a listener of a moment throws. The frame continues.
  Event<std::exception_ptr>& Failed();

 private:
  void Run(Moment moment);

  FrameTime _time;
  double _fixedBehind = 0;
  std::shared_ptr<Scene> _scene;
  std::unique_ptr<FrameWaits> _waits;
  Event<> _moments[static_cast<std::size_t>(Moment::Count)];
  std::unordered_map<TypeKey, std::shared_ptr<void>> _systems;
  bool _isPaused = false;
  bool _hasQuit = false;
};

}  // namespace qs
