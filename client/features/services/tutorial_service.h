#pragma once

#include <cstdint>
#include <memory>

#include "api/init/forward.h"
#include "base/event.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::services {

// What the tutorials have counted and shown on this device.
class ITutorialService {
 public:
  virtual ~ITutorialService() = default;

  // With every init data; none where that carries no tutorial.
  Event<const std::shared_ptr<api::init::ITutorialConfiguration>&> TutorialConfigurationUpdated;
  // For those who have just subscribed.
  virtual void Init() = 0;

  virtual void IncrementStarBeenOpenedCount() = 0;
  virtual void IncrementSlotPlayCount() = 0;
  virtual std::int64_t GetStarsBeenOpenedCount() = 0;
  virtual std::int64_t GetSlotPlayCount() = 0;
  virtual int GetIncrementedSessionCount() = 0;
  virtual int GetSessionCount() = 0;

  virtual void SetTutorialSeenStatusForEvent(tutorials::TutorialEvent step, bool isSeen) = 0;
  virtual bool GetTutorialSeenStatusOfEvent(tutorials::TutorialEvent step) = 0;
  // Tells the backend that the main tutorial is done, unless it knows. Doesn't wait for the answer.
  virtual void SetTutorialIsSeen() = 0;

  virtual void ClearSavedData() = 0;
};

}  // namespace qs::services
