/*
 * Lets the loader and the connection handler report what happens to a game without knowing how
 * events are sent.
 */
#pragma once

#include "client/features/slots/slot_event_sender.h"

namespace qs::script_slots {

// Reports the events of the open script game.
class IPellacorAnalyticsService {
 public:
  virtual ~IPellacorAnalyticsService() = default;

  // Set this for the opened game before reporting: the events take their ids from it.
  slots::GameAnalyticsData GameAnalyticsData;

  virtual void LogGameLoaded() = 0;
  virtual void LogConnectionDropped(int consecutiveCount, double secondsSinceRecovery) = 0;
  virtual void LogConnectionRecovered(double secondsSinceDrop) = 0;
  virtual void LogRecoveryStarted() = 0;
  virtual void LogRecoveryEnded(bool success) = 0;
  virtual void LogError(int errorCode) = 0;
  virtual void LogConnectionTimeout() = 0;
};

}  // namespace qs::script_slots
