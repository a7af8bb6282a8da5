/*
 * Touches the engine's library once on a worker thread, ahead of its first real use. Until
 * SetEnablePrewarm(true) is called, Get finishes without doing anything.
 */
#pragma once

#include "base/container.h"
#include "base/task_threading.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"
#include "client/features/native_slots/tolvar_libraries_prewarm_operation_factory.h"

namespace qs::native_slots {

class TolvarLibrariesPrewarmOperationFactory final : public Object, public ITolvarLibrariesPrewarmOperationFactory {
 public:
  bool EnablePrewarm() const override { return _enablePrewarm; }
  void SetEnablePrewarm(bool isEnabled) override { _enablePrewarm = isEnabled; }

  Task<> Get(CancellationToken cancellation) override {
    if (!_enablePrewarm || _alreadyInitialised) co_return;
    // The lambda holds its own pointer to the platform, which keeps it alive while the worker
    // runs. The returned function is dropped, since the call is made for its side effect.
    const auto loadLibrary = [platform = _platformFactory.Create()] { platform->EngineGetRenderEventFunc(); };
    co_await TaskThreading::RunOnThreadPool(loadLibrary, std::move(cancellation));
    // Set after the await, so a call that was cancelled or failed is tried again by the next Get.
    _alreadyInitialised = true;
  }

 private:
  ITolvarPlatformFactory& _platformFactory = Inject<ITolvarPlatformFactory>();
  bool _enablePrewarm = false;
  bool _alreadyInitialised = false;
};

}  // namespace qs::native_slots
