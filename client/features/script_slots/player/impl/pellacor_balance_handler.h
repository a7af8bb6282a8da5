#pragma once

#include <memory>

#include "base/container.h"

namespace qs::slots {
class IFreeSpinProvider;
class IGameBalanceProvider;
}  // namespace qs::slots

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;
struct LoadedPayload;

// Tells the game how many coins the player can bet. It refuses a spin that costs more.
class PellacorBalanceHandler final : public Object {
 public:
  PellacorBalanceHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods);

  void Dispose() { Retire(); }

 private:
  void OnLoaded(const LoadedPayload& loaded);
  void SendBalance();

  const std::shared_ptr<IPellacorMethods> _methods;
  slots::IGameBalanceProvider& _balance = Inject<slots::IGameBalanceProvider>();
  slots::IFreeSpinProvider& _freeSpins = Inject<slots::IFreeSpinProvider>();
};

}  // namespace qs::script_slots
