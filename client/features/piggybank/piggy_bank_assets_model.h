#pragma once

#include <memory>

#include "base/task.h"

namespace qs {
class GameObject;
}

namespace qs::piggybank {

// The season's costumes for the Zarnel piggy bank.
class IPiggyBankAssetsModel {
 public:
  virtual ~IPiggyBankAssetsModel() = default;
  // Null until loaded.
  virtual std::shared_ptr<GameObject> ZarnelPiggyBankPopupCostumeTemplate() const = 0;
  virtual std::shared_ptr<GameObject> ZarnelPiggyBankNotificationCostumeTemplate() const = 0;
  // Fails if one of the costumes fails to load. The other one is still set.
  virtual Task<> LoadAssets() = 0;
};

}  // namespace qs::piggybank
