#pragma once

#include <string>

#include "base/event.h"
#include "base/time.h"

namespace qs::slots {

// Points that the player has collected in one game. One point is lost in each decay period.
class ISlotMetaCounter {
 public:
  virtual ~ISlotMetaCounter() = default;

  // Raised when loading starts, when a response is applied, and for each point that is lost.
  Event<> ProgressChanged;

  // The lobby chooses the tile's artwork by this name.
  virtual const std::string& FeatureName() const = 0;
  // Stays true after a failed request, until a later one succeeds.
  virtual bool IsLoading() const = 0;
  // False if the meta service has no such counter.
  virtual bool IsAvailable() const = 0;
  virtual int PointsCount() const = 0;
  // The bounds are for display only; they do not limit PointsCount.
  virtual int MinPoints() const = 0;
  virtual int MaxPoints() const = 0;
  // The time until the next point is lost. Zero or less means that the time has run out.
  virtual TimeSpan TimeLeft() const = 0;
  virtual TimeSpan DecayDuration() const = 0;
};

}  // namespace qs::slots
