/*
 * Applies backend records to stars and planets, and carries out a purchase where it ends, at the
 * planet. Unlocking a planet raises its event, from which the star finds out whether it is
 * complete.
 */
#include "client/features/starscapes/data/star.h"

#include <algorithm>

#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/data/records.h"

namespace qs::starscapes {

using api::starscapes::Status;

void Planet::Update(const api::starscapes::IPlanet& planet) {
  _cost = planet.Cost;
  _status = planet.Status == Status::Complete ? PlanetStatus::Unlocked : PlanetStatus::Locked;
  _rewards = planet.Rewards;
}

void Planet::Unlock() {
  // Set before the event, since the star's handler counts this planet among the unlocked ones.
  _status = PlanetStatus::Unlocked;
  StatusUpdated(*this);
}

void Star::Update(const api::starscapes::IStar& star) {
  _type = star.Type == "challenge" ? StarType::Challenge : star.Type == "prize" ? StarType::Prize : StarType::Unknown;
  _status = star.Status == Status::Complete ? StarStatus::Completed : StarStatus::Incomplete;
  _areGemsSufficient = star.GemsSufficient;
  _completedPlanets = star.CompletedPlanets;
  _totalPlanets = star.TotalPlanets;
  for (const auto& each : star.Planets) {
    auto planet = FindById(_planets, each->Id);
    if (!planet) {
      planet = Make<Planet>(each->Id);
      planet->StatusUpdated += {this, &Star::OnPlanetUnlocked};
      _planets.push_back(planet);
    }
    planet->Update(*each);
  }
}

void Star::UnlockPlanet(int planetId, std::int64_t gemBalance) {
  // Unlocking comes first, so completion events go out before those about gems, while the gem
  // flags are still the old ones.
  if (const auto planet = FindById(_planets, planetId)) planet->Unlock();
  // With costs 5 and 20, a balance of 4 gives false and 5 gives true.
  _areGemsSufficient = std::ranges::any_of(_planets, [&](const auto& each) { return each->Cost() <= gemBalance; });
  GemsSufficientUpdated(*this);
}

void Star::OnPlanetUnlocked(const Planet&) {
  if (!std::ranges::all_of(_planets, [](const auto& each) { return each->IsUnlocked(); })) return;
  _status = StarStatus::Completed;
  StatusUpdated(*this);
}

}  // namespace qs::starscapes
