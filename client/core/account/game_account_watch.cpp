/*
 * Compares each record's account id with the last one stored, and reports a change only between
 * two named accounts.
 */
#include "client/core/account/game_account_watch.h"

#include <utility>

#include "api/shared/records.h"

namespace qs::account {

bool GameAccountWatch::HasChanged(const api::shared::IPlayer& player) {
  const std::string id = player.GameAccountId.value_or("");
  if (id.empty() || id == _gameAccountId) return false;
  // The first id is stored but gives false, since the id that exchange returns is still empty.
  return !std::exchange(_gameAccountId, id).empty();
}

}  // namespace qs::account
