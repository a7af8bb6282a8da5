/*
 * Takes the game account ID from the player records that the data router delivers.
 */
#include "client/features/account/impl/current_user_info_model.h"

#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/network/data_router.h"

namespace qs::account {

CurrentUserInfoModel::CurrentUserInfoModel() {
  _dataRouter.Subscribe<api::shared::IPlayer>({this, &CurrentUserInfoModel::OnPlayer});
}

void CurrentUserInfoModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // A missing or blank ID leaves the former one. Trimming serves only the check.
  if (player->GameAccountId && !Trim(*player->GameAccountId).empty()) _gameAccountId = *player->GameAccountId;
}

}  // namespace qs::account
