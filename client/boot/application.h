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

// The client as a whole. Whoever makes it has installed the device and the network, and steps the engine:
//
//   const auto application = Make<Application>(*engine);
//   application->Start();
class Application final : public Object {
 public:
  explicit Application(Engine& engine);
  ~Application() override;

  // Reads config.json, puts the client together and begins to load. What fails here ends the start and reaches the
  // caller. Once.
  void Start();

  Container& GetContainer() const { return *_container; }

 private:
  void BindConfiguration();
  void BindEngine();
  void Compose();

  // The two halves of a soft restart. The second waits until nobody sees the old state any more, so that what the
  // backend sends to the new run is not wiped.
  void TearDown();
  void BeginAnew();
  void ResetAndLoad();
  void ClearViewLayers();
  void Load();

  Engine& _engine;
  std::unique_ptr<LogSetUp> _logs;  // until all else is gone
  const std::shared_ptr<Container> _container;
  const std::shared_ptr<QsSpriteSheetManager> _spriteSheets;
  const std::shared_ptr<RestartManager> _restartManager;
  CancellationSource _beginning;
  bool _isComposed = false;
};

}  // namespace qs::app
