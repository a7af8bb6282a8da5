#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/liveops/forward.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::liveops {

enum class LogLevel { Trace, Debug, Info, Warning, Error, Fatal };

// The live-ops server's list of the player's events, and the push channel on which it tells of their changes. Features
// use ILiveOpsModel, which makes them into events that follow these changes.
class ILiveOpsService {
 public:
  virtual ~ILiveOpsService() = default;

  Event<const std::shared_ptr<api::liveops::ILiveOpsEventUpdateMessage>&> OnCurrentEventUpdate;
  Event<const std::shared_ptr<api::liveops::ILiveOpsEventProgressMessage>&> OnCurrentEventProgress;
  Event<> OnActiveEvent;             // a list has arrived
  Event<int> OnActiveEventEnded;     // with the event's id
  Event<bool> OnActiveEventChanged;  // whether there is an event that will end

  // For debug tools. The service itself ignores them.
  bool IsDebug = false;
  liveops::LogLevel LogLevel = liveops::LogLevel::Info;

  // The last list that has arrived. Null before the first one, and if the server has no events for the player.
  virtual std::shared_ptr<api::liveops::IEvent> ActiveEvents() const = 0;
  // Fetches the list again, or only the events with one of the tags. The task does not fail if the fetch does.
  virtual Task<> RefreshEventsProgress(std::vector<std::string> tags = {}) = 0;

  // Sets whose events are fetched.
  virtual void Initialise(std::string apiToken, std::string gameAccountId) = 0;
  // Drops everything about the player, until the next Initialise.
  virtual void Stop() = 0;
};

}  // namespace qs::liveops
