#pragma once

#include <memory>

namespace qs {
class GameObject;
}

namespace qs::piggybank {

// The season's costumes for the Zarnel piggy bank.
class IPiggyBankAssetsModel {
 public:
  virtual ~IPiggyBankAssetsModel() = default;
  virtual std::shared_ptr<GameObject> ZarnelPiggyBankNotificationCostumeTemplate() const = 0;  // null until loaded
};

}  // namespace qs::piggybank
