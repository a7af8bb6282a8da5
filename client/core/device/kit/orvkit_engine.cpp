#include "client/core/device/kit/orvkit_engine.h"

#include <string>
#include <utility>

#include "base/main_thread.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::kit {
namespace {

class EngineRoutine final : public IAbortHandle {
 public:
  void Start(Component& host, Routine routine) {
    _host = &host;
    _routine = host.StartRoutine(std::move(routine));
    if (_aborted) Abort();
  }

  void Abort() override {
    _aborted = true;
    if (_host && _routine) _host->StopRoutine(_routine);
  }

 private:
  Handle<Component> _host;
  RoutineHandle _routine;
  bool _aborted = false;
};

template <class... Args>
void Raise(const LockedEvent<Args...>& event, Args... args) {
  const auto listeners = event.Snapshot();
  for (const auto& each : *listeners) each(args...);
}

}  // namespace

OrvKitEngine& OrvKitEngine::Instance() {
  static Handle<OrvKitEngine> instance;
  if (!instance) {
    if (!MainThread::IsCurrent()) throw InvalidOperationException("OrvKitEngine must be created on the main thread.");
    Scene& scene = Engine::Current().GetScene();
    GameObject* host = scene.Find(std::string("/") + kHostObjectName);
    instance = &(host ? *host : scene.Create(kHostObjectName)).Add<OrvKitEngine>();
  }
  return *instance;
}

void OrvKitEngine::RunOnMainThread(Action action) {
  if (MainThread::IsCurrent()) return action();
  const std::lock_guard lock(_lock);
  _mainThreadTasks.push_back(std::move(action));
}

std::shared_ptr<IAbortHandle> OrvKitEngine::RunRoutine(std::function<Routine()> makeRoutine) {
  const auto handle = std::make_shared<EngineRoutine>();
  RunOnMainThread([this, handle, makeRoutine = std::move(makeRoutine)] { handle->Start(*this, makeRoutine()); });
  return handle;
}

Action OrvKitEngine::TakeQueuedAction() {
  const std::lock_guard lock(_lock);
  if (_mainThreadTasks.empty()) return nullptr;
  Action next = std::move(_mainThreadTasks.front());
  _mainThreadTasks.pop_front();
  return next;
}

void OrvKitEngine::OnCreated() { Owner().GetScene()->KeepAcrossScenes(Owner()); }
void OrvKitEngine::OnStart() { Raise(Events.OnStart); }

void OrvKitEngine::OnUpdate(float seconds) {
  if (const Action action = TakeQueuedAction()) action();
  Raise(Events.OnUpdate, seconds);
}

void OrvKitEngine::OnLateUpdate() { Raise(Events.OnLateUpdate); }
void OrvKitEngine::OnApplicationQuit() { Raise(Events.OnQuit); }
void OrvKitEngine::OnApplicationPause(bool paused) { Raise(OnPause, paused); }

}  // namespace qs::kit
