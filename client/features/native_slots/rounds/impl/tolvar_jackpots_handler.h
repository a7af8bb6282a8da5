/*
 * Declares the link between jackpot events and the shared TolvarJackpotsUpdater. The constructor
 * subscribes, and from then on the handler works by itself until Dispose.
 */
#pragma once

#include <memory>

#include "base/object.h"

namespace qs::slots {
class IBetConfiguration;
}

namespace qs::native_slots {

class ITolvarEvents;
class TolvarJackpotsUpdater;
class TolvarSpinServerHandler;
struct LoadedPayload;

// Decides when the engine gets new jackpot values.
class TolvarJackpotsHandler final : public Object {
 public:
  // The spin server handler and the events are used only to subscribe and are not stored, unlike
  // the updater and the bets.
  TolvarJackpotsHandler(std::shared_ptr<TolvarJackpotsUpdater> updater, TolvarSpinServerHandler& spinServerHandler,
                        std::shared_ptr<slots::IBetConfiguration> bets, ITolvarEvents& events);

  void Dispose() { Retire(); }

 private:
  void OnLoaded(const LoadedPayload* loaded);
  void UpdateJackpots();

  const std::shared_ptr<TolvarJackpotsUpdater> _updater;
  const std::shared_ptr<slots::IBetConfiguration> _bets;
};

}  // namespace qs::native_slots
