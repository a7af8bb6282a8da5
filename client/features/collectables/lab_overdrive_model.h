#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/event.h"
#include "base/time.h"

namespace qs::missions {
struct Mission;
}

namespace qs::collectables {

enum class LabOverdriveState { Inactive, ActivationMissionReceived, IntroShown, Active, Expired, EndShown };

struct LabOverdriveEventData {
  std::optional<DateTime> EndTime;  // empty until the player has started the event
  TimeSpan Duration;
  double Bonus = 0;  // 0.5 if rewards are half as high again

  std::string MultiplierDisplayValue() const;  // such as "50%"
};

// The timed frenzy event of the collectables.
class ILabOverdriveModel {
 public:
  virtual ~ILabOverdriveModel() = default;

  Event<> StateChanged;

  virtual LabOverdriveState State() const = 0;
  // The time left until the event ends: negative after its end, and zero without an event.
  virtual TimeSpan OverdriveDuration() const = 0;
  virtual std::optional<LabOverdriveEventData> LabEventData() const = 0;
  // The mission that is played during the event. May be null.
  virtual std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const = 0;
};

}  // namespace qs::collectables
