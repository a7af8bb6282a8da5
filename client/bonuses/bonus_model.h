#pragma once

#include <memory>

#include "api/bonuses/records.h"
#include "base/type_key.h"

namespace qs::bonuses {

template <class T>
struct IBonusWrapper {
  std::shared_ptr<T> Value;  // none when the player has no such bonus
};

// The player's bonuses, by the type of their record: GetBonus<ISocialConnectBonus>().
class IBonusModel {
 public:
  virtual ~IBonusModel() = default;

  template <class T>
  IBonusWrapper<T> GetBonus() const {
    return {std::dynamic_pointer_cast<T>(FindBonus(TypeKey::Of<T>()))};
  }

 private:
  virtual std::shared_ptr<api::bonuses::IBonus> FindBonus(TypeKey type) const = 0;
};

}  // namespace qs::bonuses
