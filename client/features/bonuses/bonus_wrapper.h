#pragma once

#include <memory>
#include <utility>

#include "api/bonuses/records.h"
#include "base/task.h"

namespace qs::bonuses {

// A bonus as the popups that claim one are given it, in a std::shared_ptr.
class IClaimBonusWrapper {
 public:
  virtual ~IClaimBonusWrapper() = default;

  // None where the backend offers none.
  virtual std::shared_ptr<api::bonuses::IBonus> Bonus() const = 0;
  virtual Task<> Collect() = 0;

  // None, too, when it is of another kind.
  template <class T>
  std::shared_ptr<T> GetBonus() const {
    return std::dynamic_pointer_cast<T>(Bonus());
  }
};

// Always the latest bonus of one kind.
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
