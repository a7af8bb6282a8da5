#pragma once

#include <string>

#include "api/shared/forward.h"

namespace qs::account {

// Notices when the backend's player records begin to describe another game account. Their versions then start again, so
// they cannot be compared with those of the former account.
class GameAccountWatch {
 public:
  // Whether this record is the first of another account. One without an id belongs to the same account as the last.
  bool HasChanged(const api::shared::IPlayer& player);

 private:
  std::string _gameAccountId;  // empty until a record has named it
};

}  // namespace qs::account
