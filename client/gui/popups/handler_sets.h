#pragma once

#include <memory>

#include "base/container.h"
#include "client/gui/popups/handler_batch.h"
#include "client/gui/popups/handler_slot.h"
#include "engine/scene/routine.h"

namespace qs::app {
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::utils {
class IRoutineRunner;
}

namespace qs::popups {

// The popup handlers of a screen. They are polled at the end of every frame in which the UI state allows popups.
//
//   const std::shared_ptr<popups::LobbyHandlers> _handlers = Inject<Container>().Create<popups::LobbyHandlers>();
//   _handlers->Start();
//   _handlers->Dispose();   // with the screen
class BaseHandlers : public Object {
 public:
  // Call it once. The set then keeps itself alive until it is disposed.
  void Start();
  void Dispose();

 protected:
  virtual void RegisterHandlers() = 0;
  void Register(const SlotTable<HandlerMaker>& order);

 private:
  Routine Poll();
  void RunHandlers();
  void OnStateChanged(std::shared_ptr<const app::StateProperties> state);

  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  Container& _container = Inject<Container>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  const std::shared_ptr<HandlerBatch> _batch = Make<HandlerBatch>();
  RoutineHandle _poll;
};

class LobbyHandlers final : public BaseHandlers {
  void RegisterHandlers() override;
};

class GameHandlers final : public BaseHandlers {
  void RegisterHandlers() override;
};

}  // namespace qs::popups
