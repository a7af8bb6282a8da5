#pragma once

#include <string>

#include "api/shared/forward.h"

namespace qs::account {

// Notices when the backend's player records begin to describe another game account. Each account counts the versions of
// its records anew, so a model that compares them must first forget the former account's version.
//
// IUserService::UserChanged is simpler for a model that only drops its data. It is also raised for the first account.
class GameAccountWatch {
 public:
  // Whether this record is the first of another account. One without an id belongs to the same account as the last.
  bool HasChanged(const api::shared::IPlayer& player);

 private:
  std::string _gameAccountId;  // empty until a record has named it
};

}  // namespace qs::account
