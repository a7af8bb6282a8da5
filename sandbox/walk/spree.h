#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/object.h"
#include "base/task.h"

namespace qs {
class Container;
class Engine;
}  // namespace qs
namespace qs::app {
class IUIStateModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::sandbox {

class Hand;

// Buys and spins by itself, over and over, so that something else can be tried meanwhile, such as killing the client.
// It tells what it does, a line each.
class Spree final : public Object {
 public:
  using Say = std::function<void(const std::string&)>;

  // The container is the running client's.
  Spree(Engine& engine, Container& client, Say say);

  // Starts in the lobby. First finishes what an earlier run has left, and ends with what the counters show.
  Task<> Run(long rounds);

 private:
  Task<> LeavePopups();
  Task<> Buy(std::string place);
  Task<> Spin();
  Task<> TellCounters();

  Engine& _engine;
  views::IQuellstarViewManager& _viewManager;
  app::IUIStateModel& _uiState;
  const std::shared_ptr<Hand> _hand;
  const Say _say;
};

}  // namespace qs::sandbox
