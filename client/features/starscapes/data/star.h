#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/starscapes/forward.h"
#include "base/event.h"
#include "client/features/rewards/reward_types.h"

// The star map: sectors hold constellations, constellations hold stars, stars hold planets, and the player buys planets
// with gems. The records are shared: a response of the backend changes them in place, without events, and a screen may
// hold them longer than the map does. A purchase raises events from the top down: the screens of a sector hear that it
// is complete before those of its star.
namespace qs::starscapes {

using rewards::RewardList;

enum class PlanetStatus { Locked, Unlocked };
enum class StarStatus { Incomplete, Completed, Finalized };
enum class StarType { Unknown, Challenge, Prize };

class Planet final : public Object {
 public:
  explicit Planet(int id) : _id(id) {}

  mutable Event<const Planet&> StatusUpdated;  // it was bought

  int Id() const { return _id; }
  int Seed() const { return _id; }  // of its picture
  int Cost() const { return _cost; }
  PlanetStatus Status() const { return _status; }
  bool IsUnlocked() const { return _status == PlanetStatus::Unlocked; }
  const RewardList& Rewards() const { return _rewards; }

  void Update(const api::starscapes::IPlanet& planet);
  void Unlock();

 private:
  const int _id;
  int _cost = 0;
  PlanetStatus _status = PlanetStatus::Locked;
  RewardList _rewards;
};

using PlanetList = std::vector<std::shared_ptr<Planet>>;

class Star final : public Object {
 public:
  explicit Star(int id) : _id(id) {}

  mutable Event<const Star&> StatusUpdated;          // its last planet was bought
  mutable Event<const Star&> GemsSufficientUpdated;  // after each purchase

  int Id() const { return _id; }
  StarType Type() const { return _type; }
  StarStatus Status() const { return _status; }
  bool IsCompleted() const { return _status == StarStatus::Completed; }
  // Whether the gems pay for one of its planets, bought or not.
  bool AreGemsSufficient() const { return _areGemsSufficient; }
  // The backend's counts. A purchase doesn't change them.
  int CompletedPlanets() const { return _completedPlanets; }
  int TotalPlanets() const { return _totalPlanets; }
  const PlanetList& Planets() const { return _planets; }

  void Update(const api::starscapes::IStar& star);
  // Raises GemsSufficientUpdated even if it has no such planet.
  void UnlockPlanet(int planetId, std::int64_t gemBalance);

 private:
  void OnPlanetUnlocked(const Planet&);

  const int _id;
  StarType _type = StarType::Unknown;
  StarStatus _status = StarStatus::Incomplete;
  bool _areGemsSufficient = false;
  int _completedPlanets = 0;
  int _totalPlanets = 0;
  PlanetList _planets;
};

using StarList = std::vector<std::shared_ptr<Star>>;

}  // namespace qs::starscapes
