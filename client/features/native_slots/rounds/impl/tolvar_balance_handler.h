#pragma once

#include <memory>

#include "base/container.h"

namespace qs::slots {
class IFreeSpinProvider;
class IGameBalanceProvider;
}  // namespace qs::slots

namespace qs::native_slots {

class ITolvarEvents;
class ITolvarMethods;
struct LoadedPayload;

// Tells the engine how many coins the player can bet. It refuses a spin that costs more.
class TolvarBalanceHandler final : public Object {
 public:
  TolvarBalanceHandler(std::shared_ptr<ITolvarMethods> methods, ITolvarEvents& events);

  void Dispose() { Retire(); }

 private:
  void OnLoaded(const LoadedPayload* loaded);
  void SendBalance();

  const std::shared_ptr<ITolvarMethods> _methods;
  slots::IGameBalanceProvider& _balance = Inject<slots::IGameBalanceProvider>();
  slots::IFreeSpinProvider& _freeSpins = Inject<slots::IFreeSpinProvider>();
};

}  // namespace qs::native_slots
