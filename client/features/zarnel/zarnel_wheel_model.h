#pragma once

#include <memory>
#include <string>

#include "api/bonuses/forward.h"

namespace qs::zarnel {

// The wheels whose spins are bought.
class IZarnelWheelModel {
 public:
  virtual ~IZarnelWheelModel() = default;

  // True if the feature is on and a wheel can be bought.
  virtual bool IsZarnelWheelEnabled() const = 0;
  // Whether a spin was paid for but not played.
  virtual bool SpinResumptionPending() const = 0;
  virtual std::string ResumptionBonusSubType() const = 0;
  // The next such spin is pending then, if there is one.
  virtual void PendingSpinShown() = 0;
  // Returns null if there is no such wheel.
  virtual std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string& subType) const = 0;
};

}  // namespace qs::zarnel
