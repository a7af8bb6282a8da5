#pragma once

#include "base/event.h"
#include "base/time.h"

namespace qs::collectables {

enum class LabOverdriveState { Inactive, ActivationMissionReceived, IntroShown, Active, Expired, EndShown };

// The timed frenzy event of the collectables.
class ILabOverdriveModel {
 public:
  virtual ~ILabOverdriveModel() = default;

  Event<> StateChanged;

  virtual LabOverdriveState State() const = 0;
  // The time left until the event ends: negative after its end, and zero without an event.
  virtual TimeSpan OverdriveDuration() const = 0;
};

}  // namespace qs::collectables
