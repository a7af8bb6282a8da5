#pragma once

#include <memory>

#include "base/event.h"

namespace qs::shop {

// A purchase that pays out day by day.
class IQsDripPackage {
 public:
  virtual ~IQsDripPackage() = default;
  // Whether today's reward can be collected.
  virtual bool IsReadyToCollect() const = 0;
};

class IDripPackageModel {
 public:
  virtual ~IDripPackageModel() = default;

  Event<> DripPackageChanged;

  // Returns null if the player owns no package.
  virtual std::shared_ptr<IQsDripPackage> CurrentDripPackage() const = 0;
};

}  // namespace qs::shop
