#pragma once

#include <memory>

#include "base/event.h"

namespace qs::shop {

// A purchase that pays out day by day.
class IQsDripPackage {
 public:
  virtual ~IQsDripPackage() = default;
  // Today's reward waits.
  virtual bool IsReadyToCollect() const = 0;
};

class IDripPackageModel {
 public:
  virtual ~IDripPackageModel() = default;

  Event<> DripPackageChanged;

  // None while the player owns none.
  virtual std::shared_ptr<IQsDripPackage> CurrentDripPackage() const = 0;
};

}  // namespace qs::shop
