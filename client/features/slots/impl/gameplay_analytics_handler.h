/*
 * Declares a handler that works only through the event its constructor subscribes to, so it must
 * exist before the first toggle that is to be logged.
 */
#pragma once

#include "base/container.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/slot_analytics_model.h"

namespace qs::slots {

class ICurrentGameSession;

class GameplayAnalyticsHandler final : public BaseNotExecutableHandler {
 public:
  GameplayAnalyticsHandler();

 private:
  void OnAutoPlayToggled(bool isAutoPlaying);

  ICurrentGameSession& _session = Inject<ICurrentGameSession>();
  SlotAnalyticsModel& _analytics = Inject<SlotAnalyticsModel>();
};

}  // namespace qs::slots
