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
  if (!player) return;
  if (player->GameAccountId && *player->GameAccountId != _gameAccountId) {
    _gameAccountId = *player->GameAccountId;
    _emailAddress.clear();  // the former account's
  }
  if (player->Experience) _userLevel.Set(player->Experience->Level);
  if (player->PlatformAccountId) _platformAccountId = *player->PlatformAccountId;
  if (player->VipProgram) _vipCategory.Set(player->VipProgram->CurrentVipCategoryName);
  if (player->EmailAddress) _emailAddress = *player->EmailAddress;
}

void PlayerInfoStorage::OnApiToken(const std::shared_ptr<const account::ApiToken>& token) { _apiToken = token->Value; }

}  // namespace qs::account
