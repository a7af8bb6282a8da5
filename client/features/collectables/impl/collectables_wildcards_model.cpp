#include "client/features/collectables/impl/collectables_wildcards_model.h"

#include "api/collectables/client.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/account/user_service.h"
#include "client/core/app/catch_up.h"
#include "client/core/network/meridial_service.h"
#include "client/features/collectables/impl/album_request.h"

namespace qs::collectables {

void CollectablesWildcardsModel::Initialize() {
  _user.UserChanged += {this, &CollectablesWildcardsModel::ClearUpgradeRewards};
}

std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>> CollectablesWildcardsModel::Wildcards() const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_store);
  return album ? album->Wildcards() : AlbumStatus::Wildcards();
}

Task<> CollectablesWildcardsModel::UpgradeItemWithWildcard(int itemId, std::int64_t wildcardId,
                                                           CancellationToken token) {
  const int clearings = _clearings;
  const auto applied = co_await SendForAlbum(
      _store, [&](int albumId) { return _api.ApplyWildcard(albumId, itemId, wildcardId, token); });
  if (clearings != _clearings) {  // the player has left his cards, so nothing else will count them
    if (!applied->Rewards.empty()) _catchUp.FetchEverything();
    co_return;
  }
  _upgradeRewards = applied->Rewards;
  if (HasUpgradeRewards()) FetchPlayer().Ignore();
}

void CollectablesWildcardsModel::ClearUpgradeRewards() {
  _upgradeRewards.clear();
  ++_clearings;
}

// The backend may have paid the rewards already, but the response has no balances. Until they are known, the home
// waits: coins that fly to a counter before that are not counted.
Task<> CollectablesWildcardsModel::FetchPlayer() {
  const AlbumChange change(_store);
  co_await _meridial.GameUpdateCall({.User = true});
}

}  // namespace qs::collectables
