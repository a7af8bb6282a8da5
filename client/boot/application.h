#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/object.h"

namespace qs {
class Container;
class Engine;
}  // namespace qs

namespace qs::app {

class LogSetUp;
class QsSpriteSheetManager;
class RestartManager;

// The whole client. The caller installs the device and the network first, and steps the engine:
//
//   const auto application = Make<Application>(*engine);
//   application->Start();
class Application final : public Object {
 public:
  explicit Application(Engine& engine);
  ~Application() override;

  // Reads config.json, composes the client and starts loading. A failure aborts the start and is thrown to the caller.
  // So does an empty slot. Call it once.
  void Start();

  Container& GetContainer() const { return *_container; }

 private:
  void BindConfiguration();
  void BindEngine();
  void Compose();

  // The two halves of a soft restart. BeginAnew waits until the old state is no longer in use, so that the reset does
  // not wipe what the backend sends to the new run.
  void TearDown();
  void BeginAnew();
  void ResetAndLoad();
  void ClearViewLayers();
  void Load();

  Engine& _engine;
  std::unique_ptr<LogSetUp> _logs;  // must outlive the members below
  const std::shared_ptr<Container> _container;
  const std::shared_ptr<QsSpriteSheetManager> _spriteSheets;
  const std::shared_ptr<RestartManager> _restartManager;
  CancellationSource _beginning;
  bool _isComposed = false;
};

}  // namespace qs::app
