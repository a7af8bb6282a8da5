#pragma once

#include <cstdint>
#include <memory>

#include "base/container.h"

namespace qs::slots {
class IInGameJackpotsStorageReader;
}
namespace qs::utils {
class IRoutineRunner;
}

namespace qs::native_slots {

class ITolvarMethods;

// Sends the values of the game's jackpots to the engine, which counts up from one value to the next.
class TolvarJackpotsUpdater final : public Object {
 public:
  explicit TolvarJackpotsUpdater(std::shared_ptr<ITolvarMethods> methods) : _methods(std::move(methods)) {}

  // Starts again from the values that the client shows.
  void ResetJackpots(std::int64_t totalBet);
  void UpdateJackpots(std::int64_t totalBet);
  void RefreshJackpots(std::int64_t previousBet, std::int64_t newBet);

 private:
  const std::shared_ptr<ITolvarMethods> _methods;
  slots::IInGameJackpotsStorageReader& _jackpots = Inject<slots::IInGameJackpotsStorageReader>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
};

}  // namespace qs::native_slots
