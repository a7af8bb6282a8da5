#include "engine/engine.h"

#include <algorithm>
#include <utility>

#include "base/main_thread.h"
#include "engine/scene/routine_runner.h"
#include "engine/scene/scene.h"
#include "engine/waits.h"

namespace qs {
namespace {

Engine* running = nullptr;

constexpr float kSmoothing = 0.2f;  // the weight of the newest frame

void Empty(Scene& scene) {
  while (!scene.Roots().empty()) {
    Destroy(*scene.Roots().back());
    scene.DestroyMarked();
  }
}

}  // namespace

Engine::Engine() : _scene(Make<Scene>()), _waits(std::make_unique<FrameWaits>()) {
  if (running) throw InvalidOperationException("An engine is running already.");
  running = this;
}

Engine::~Engine() {
  Empty(*_scene);  // first, since destruction hooks may still use the engine and the scene
  _scene.reset();
  _waits.reset();
  _systems.clear();
  running = nullptr;
}

Engine& Engine::Current() {
  if (!running) throw InvalidOperationException("No engine is running.");
  return *running;
}

bool Engine::IsRunning() { return running != nullptr; }

Event<std::exception_ptr>& Engine::Failed() { return _scene->Failed; }

void Engine::Run(Moment moment) {
  const auto listeners = At(moment).Snapshot();
  if (!listeners) return;
  for (const Action& each : *listeners) {
    try {
      each();
    } catch (...) {
      Failed()(std::current_exception());
    }
  }
}

void Engine::Step(float seconds) {
  ++_time.Frame;
  _time.UnscaledDelta = seconds;
  _time.Delta = std::min(seconds, _time.MaxDelta) * _time.Scale;
  _time.SmoothDelta = _time.Frame == 1 ? _time.Delta : std::lerp(_time.SmoothDelta, _time.Delta, kSmoothing);
  _time.SinceStart += _time.Delta;
  _time.RealSinceStart += seconds;
  _scene->Routines().BeginFrame(_time);

  try {
    MainThread::Drain();
  } catch (...) {
    Failed()(std::current_exception());
  }
  Run(Moment::Begin);
  Run(Moment::Input);
  _waits->RunFrame(_time);
  _scene->Routines().RunFrame();
  Run(Moment::Routines);

  _scene->RunStarts();
  _fixedBehind += _time.Delta;
  while (_fixedBehind >= _time.FixedDelta) {
    _fixedBehind -= _time.FixedDelta;
    _scene->RunFixedUpdates(_time.FixedDelta);
    _scene->Routines().RunMoment(Wait::Until::FixedStep);
  }
  _scene->RunUpdates(_time.Delta);
  Run(Moment::Update);
  Run(Moment::Animate);
  _scene->RunAnimated();
  _scene->RunLateUpdates();
  Run(Moment::LateUpdate);
  _waits->RunMoment(FrameWaits::Until::AfterLateUpdate);
  _scene->Routines().RunMoment(Wait::Until::AfterLateUpdate);
  Run(Moment::Layout);
  _scene->RunBeforeRender();
  Run(Moment::Render);
  _waits->RunMoment(FrameWaits::Until::EndOfFrame);
  _scene->Routines().RunMoment(Wait::Until::EndOfFrame);
  Run(Moment::End);
  _scene->DestroyMarked();
  Run(Moment::Destroy);
}

void Engine::Pause(bool paused) {
  if (std::exchange(_isPaused, paused) == paused) return;
  _scene->Pause(paused);
  Paused(paused);
}

void Engine::Focus(bool focused) {
  _scene->Focus(focused);
  Focused(focused);
}

void Engine::Quit() {
  if (std::exchange(_hasQuit, true)) return;
  _scene->Quit();
  Quitting();
}

void Engine::ReportLowMemory() {
  _scene->ReportLowMemory();
  LowMemory();
}

}  // namespace qs
