#pragma once

#include <cstdint>
#include <memory>

#include "api/init/forward.h"
#include "base/event.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// What the tutorials have counted and shown on this device.
class ITutorialService {
 public:
  virtual ~ITutorialService() = default;

  // Raised for every init data, with null if it has no tutorial configuration.
  Event<const std::shared_ptr<api::init::ITutorialConfiguration>&> TutorialConfigurationUpdated;
  // Call after subscribing: the mock raises TutorialConfigurationUpdated here.
  virtual void Init() = 0;

  virtual void IncrementStarBeenOpenedCount() = 0;
  virtual void IncrementSlotPlayCount() = 0;
  virtual std::int64_t GetStarsBeenOpenedCount() = 0;
  virtual std::int64_t GetSlotPlayCount() = 0;
  virtual int GetIncrementedSessionCount() = 0;
  virtual int GetSessionCount() = 0;

  virtual void SetTutorialSeenStatusForEvent(TutorialEvent step, bool isSeen) = 0;
  virtual bool GetTutorialSeenStatusOfEvent(TutorialEvent step) = 0;
  // Tells the backend that the main tutorial is done, unless it already knows. Does not wait for the response.
  virtual void SetTutorialIsSeen() = 0;

  virtual void ClearSavedData() = 0;
};

}  // namespace qs::tutorials
