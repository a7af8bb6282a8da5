#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"

namespace qs::network {

// The game account in whose name the backend takes a request. The same token can belong to another one after a
// migration or a soft restart, and the client learns that only from the next init response.
class AccountInUse final : public Object {
 public:
  AccountInUse();

  // From now until the next init response, the account is unknown.
  void Doubt();
  bool IsKnown() const { return _isKnown; }
  int Doubts() const { return _doubts; }
  // Changes with the account.
  int Number() const { return _number; }

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) { _number += _watch.HasChanged(*player); }

  account::GameAccountWatch _watch;
  int _number = 0;
  int _doubts = 0;
  bool _isKnown = false;
};

}  // namespace qs::network
