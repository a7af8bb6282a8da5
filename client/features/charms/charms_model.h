#pragma once

#include "base/event.h"

namespace qs::charms {

// The catalogue of charms.
class ICharmsModel {
 public:
  virtual ~ICharmsModel() = default;

  Event<> CharmsReceived;  // raised after every successful fetch of the catalogue

  virtual bool IsFeatureEnabled() const = 0;
  // False while the feature is off or the catalogue has not arrived.
  virtual bool HasAnyCharms() const = 0;
};

}  // namespace qs::charms
