#pragma once

#include <cstddef>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The seasons in data/seasons.json follow one another. Those with a folder in data/seasons/ have art of their own. Each
// begins with a head start, which depends on the tier that the player reached in the one before.
class Seasons final : public Feature {
 public:
  explicit Seasons(Backend& backend);

  void Step(float seconds) override;

  // The member "season" of responses.
  JsonObject Current() const;
  DateTime End() const;
  // Lets the season end after this time. The client may not spin for `lockedSeconds` after that.
  void EndIn(double seconds, double lockedSeconds = 0);
  // Begins the next one if this has ended. Until the client asks for it, the player can collect his rewards.
  void LeadOn();
  // Lets the client introduce the season.
  void Introduce();

 private:
  Json Season(std::size_t number) const;
  // Pays the rewards that the player has not collected, or keeps them for him if a flag says so. Returns the paid ones.
  JsonArray SettleRewards();

  const Json _data = _backend.File("data/seasons.json");
  JsonObject _previous = _data["before_the_start"].Members();  // what the player did in the season before
  Json _previousTier = _data["tier_before_the_start"];
  std::size_t _started = _data["seasons"].Items().size();  // the first season follows the last one of the file
  double _secondsLeft = 0;
  double _lockedSeconds = 0;
  bool _isInfoSeen = true;
};

}  // namespace qs::sandbox
