#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/container.h"

namespace qs::network {

// The game account in whose name the backend takes a request. The same token can belong to another one after a
// migration or a soft restart, and the client learns that only from the next init response.
class AccountInUse final : public Object {
 public:
  AccountInUse();

  // From now until the next init response, the account is unknown.
  void Doubt();
  int Doubts() const { return _doubts; }
  bool IsKnown() const { return _isKnown; }
  // Empty before the first account.
  const std::string& Id() const { return _id; }

 private:
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  std::string _id;
  int _doubts = 0;
  bool _isKnown = false;
};

}  // namespace qs::network
