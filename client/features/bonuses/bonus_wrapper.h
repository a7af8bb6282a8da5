#pragma once

#include <memory>
#include <utility>

#include "api/bonuses/records.h"
#include "base/task.h"

namespace qs::bonuses {

// The payload of the popups that claim a bonus; passed in a std::shared_ptr.
class IClaimBonusWrapper {
 public:
  virtual ~IClaimBonusWrapper() = default;

  // Null if the backend offers no such bonus.
  virtual std::shared_ptr<api::bonuses::IBonus> Bonus() const = 0;
  virtual Task<> Collect() = 0;

  // Also null if the bonus is of another kind.
  template <class T>
  std::shared_ptr<T> GetBonus() const {
    return std::dynamic_pointer_cast<T>(Bonus());
  }
};

// Always holds the latest bonus of one kind.
template <class T>
class IBonusWrapper {
 public:
  explicit IBonusWrapper(std::shared_ptr<IClaimBonusWrapper> claimable) : _claimable(std::move(claimable)) {}

  std::shared_ptr<T> Value() const { return _claimable->template GetBonus<T>(); }
  const std::shared_ptr<IClaimBonusWrapper>& Claimable() const { return _claimable; }

 private:
  std::shared_ptr<IClaimBonusWrapper> _claimable;
};

}  // namespace qs::bonuses
