/*
 * Adds periods of time to a constellation that stands outside the sectors. The active period comes
 * from either kind of response, the revival only from a seasonal one. The time checks take the
 * current time from the caller.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/time.h"
#include "client/features/starscapes/data/constellation.h"

namespace qs::starscapes {

// A seasonal or themed constellation. A seasonal one can be revived for a while after its time.
class TemporalConstellation final : public Constellation {
 public:
  // The empty weak pointer makes GetSector return null.
  TemporalConstellation(int id, TemporalConstellationType type) : Constellation(id, {}), _type(type) {}

  TemporalConstellationType Type() const override { return _type; }
  DateTime ActiveFrom() const { return _activeFrom; }
  DateTime ActiveTo() const { return _activeTo; }
  DateTime ReviveFrom() const { return _reviveFrom; }
  DateTime ReviveTo() const { return _reviveTo; }
  TimeSpan Duration() const { return _activeTo - _activeFrom; }
  TimeSpan ReviveDuration() const { return _reviveTo - _reviveFrom; }
  // Both ends are excluded: for a period from 10 to 20, 11 is active but 10 and 20 are not.
  bool IsActive(DateTime now) const { return _activeFrom < now && now < _activeTo; }
  // Whether it can still be played, or played again.
  bool IsAlive(DateTime now) const { return now < _activeTo || now < _reviveTo; }

  bool ExploredAnimationSeen() const { return _exploredAnimationSeen; }
  void SetExploredAnimationSeen() { _exploredAnimationSeen = true; }
  void ChangeActiveTimePeriod(DateTime from, DateTime to);

  // These two hide the Update methods of Constellation when called on this type.
  void Update(const api::starscapes::ISeasonConstellation& constellation);
  void Update(const api::starscapes::ITimedConstellation& constellation);

 private:
  const TemporalConstellationType _type;
  DateTime _activeFrom, _activeTo;
  // Stay at their defaults for a themed constellation, so its ReviveDuration is zero.
  DateTime _reviveFrom, _reviveTo;
  bool _exploredAnimationSeen = false;
};

using TemporalConstellationList = std::vector<std::shared_ptr<TemporalConstellation>>;

}  // namespace qs::starscapes
