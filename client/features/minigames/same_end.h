#pragma once

namespace qs::minigames {

// Whether an answer of the event server tells of the end to which a countdown already runs. The server tells whole
// seconds, and its answer takes a while to arrive, so a countdown that followed each answer would step back up.
inline bool IsSameEnd(double secondsLeft, double secondsTold) {
  constexpr double kInaccuracy = 5;
  return secondsLeft > 0 && secondsTold > secondsLeft && secondsTold <= secondsLeft + kInaccuracy;
}

}  // namespace qs::minigames
