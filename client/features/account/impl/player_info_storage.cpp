/*
 * Collects facts about the player from two data router messages, the player record and the API
 * token. A record of another game account first clears the texts of the former one, and only then
 * are its own values filled in.
 */
#include "client/features/account/impl/player_info_storage.h"

#include "api/shared/records.h"
#include "client/core/network/data_router.h"

namespace qs::account {

PlayerInfoStorage::PlayerInfoStorage() {
  auto& dataRouter = Inject<network::IDataRouterService>();
  dataRouter.Subscribe<api::shared::IPlayer>({this, &PlayerInfoStorage::OnPlayer});
  dataRouter.Subscribe<account::ApiToken>({this, &PlayerInfoStorage::OnApiToken});
}

void PlayerInfoStorage::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // A record without an ID counts as one of the same account.
  const bool isAnother = player->GameAccountId && *player->GameAccountId != _gameAccountId;
  if (isAnother) {
    _gameAccountId = *player->GameAccountId;
    for (std::string* each : {&_platformAccountId, &_apiToken, &_emailAddress}) each->clear();
  }
  // What a record leaves out stays as it was, unless that was the former account's.
  if (player->Experience || isAnother) _userLevel.Set(player->Experience ? player->Experience->Level : 0);
  if (player->VipProgram || isAnother) {
    _vipCategory.Set(player->VipProgram ? player->VipProgram->CurrentVipCategoryName : "");
  }
  if (player->PlatformAccountId) _platformAccountId = *player->PlatformAccountId;
  if (player->EmailAddress) _emailAddress = *player->EmailAddress;
}

// A token for a new account has to arrive after that account's first record, which would otherwise
// clear it.
void PlayerInfoStorage::OnApiToken(const std::shared_ptr<const account::ApiToken>& token) { _apiToken = token->Value; }

}  // namespace qs::account
