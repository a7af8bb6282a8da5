/*
 * Follows the player's account through three signals: player data updates the id, init data makes
 * the account known, and a restart puts it in doubt again.
 */
#include "client/core/network/account_in_use.h"

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/data_router.h"

namespace qs::network {

AccountInUse::AccountInUse() {
  Inject<app::IRestartManager>().RestartOccured += {this, &AccountInUse::Doubt};
  auto& router = Inject<IDataRouterService>();
  router.Subscribe<api::shared::IPlayer>({this, &AccountInUse::OnPlayer});
  router.Subscribe<api::init::IInitData>({this, [this](const auto&) { _isKnown = true; }});
}

void AccountInUse::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  // A missing id and an empty one are treated alike and leave the previous id in place. The check
  // also ensures that the optional has a value before it is dereferenced.
  if (!player->GameAccountId.value_or("").empty()) _id = *player->GameAccountId;
}

void AccountInUse::Doubt() {
  // The count never goes back, so it reveals a doubt that an init response has already settled: a
  // caller that saw 2 and later sees 3 knows of it, although IsKnown() is true both times.
  ++_doubts;
  _isKnown = false;
}

}  // namespace qs::network
