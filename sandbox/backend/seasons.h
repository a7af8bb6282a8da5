#pragma once

#include <cstddef>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The seasons in data/seasons.json follow one another. Those with a folder in data/seasons/ have art of their own.
class Seasons final : public Feature {
 public:
  explicit Seasons(Backend& backend);

  void Step(float seconds) override;

  // The member "season" of responses.
  JsonObject Current() const;
  // Lets the season end after this time. The client may not spin for `lockedSeconds` after that.
  void EndIn(double seconds, double lockedSeconds = 0);

 private:
  void StartNext();

  const Json _seasons = _backend.File("data/seasons.json");
  std::size_t _started = 0;
  double _secondsLeft = 0;
  double _lockedSeconds = 0;
  bool _isInfoSeen = true;  // the client has no screen yet that tells of a new season
};

}  // namespace qs::sandbox
