#pragma once

#include <cstdint>
#include <memory>

#include "base/container.h"
#include "base/task.h"

namespace qs::account {
class IUserModel;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::slots {

// Finds out whether the backend has counted a bet or a win although it refuses the request: the response to an earlier
// attempt may have been lost.
class RoundConfirmation final : public Object {
 public:
  // Ends like the request, except that it succeeds if the balance shows that an earlier attempt has. `coins` is what
  // the request adds to the balance.
  Task<> Confirm(Task<> request, std::int64_t coins);

 private:
  const std::shared_ptr<account::IUserModel> _user = InjectShared<account::IUserModel>();
  const std::shared_ptr<wallet::ICoinWalletModel> _wallet = InjectShared<wallet::ICoinWalletModel>();
};

}  // namespace qs::slots
