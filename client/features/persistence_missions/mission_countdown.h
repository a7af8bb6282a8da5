#pragma once

#include <optional>

#include "base/time.h"

namespace qs::collectables {
class ILabOverdriveModel;
}
namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// Whether a countdown is due: the bars and the space map show one only in a mission's last hour.
constexpr bool IsInLastHour(TimeSpan timeLeft) {
  return timeLeft > TimeSpan() && timeLeft < TimeSpan(TimeSpan::kTicksPerHour);
}

// The lab-overdrive mission ends with its event, whatever its own end time. Returns nullopt for any other mission, and
// while the event does not run.
std::optional<DateTime> EndOfLabOverdrive(const missions::Mission& mission,
                                          const collectables::ILabOverdriveModel& labOverdrive);

}  // namespace qs::persistence_missions
