/*
 * Keeps a copy of the fragment balances from the player records, filtered by the name of the
 * currency. OnPlayer replaces the whole copy, and ApplyUpgrade corrects single balances in
 * between. The version of the last accepted record keeps late, older records from undoing newer
 * balances.
 */
#include "client/features/charms/models/charms_fragments_model.h"

#include <algorithm>

#include "api/charms/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"

namespace qs::charms {

// Subscribes at once, so that it misses no player record.
CharmsFragmentsModel::CharmsFragmentsModel() {
  Inject<network::IDataRouterService>().Subscribe<api::shared::IPlayer>({this, &CharmsFragmentsModel::OnPlayer});
}

bool CharmsFragmentsModel::ContainsUnusedFragments(const CharmList& charms) const {
  return std::ranges::any_of(charms, [&](const auto& charm) {
    const auto balance = _fragments.find(charm->FragmentId());
    if (balance == _fragments.end()) return false;
    return charm->IsMaxLevel() ? charm->CanBuyUses(balance->second) : balance->second > 0;
  });
}

void CharmsFragmentsModel::ApplyUpgrade(const std::vector<std::shared_ptr<api::charms::IMaxLevelCharm>>& maxLevel,
                                        const CharmList& charms) {
  const auto set = [this](const std::string& fragmentId, std::int64_t amount) {
    // Changes known balances only. A currency that the last record lacked is not added.
    auto balance = _fragments.find(fragmentId);
    if (balance != _fragments.end()) balance.value() = amount;
  };
  for (const auto& each : charms) {
    if (!each->IsMaxLevel()) set(each->FragmentId(), 0);  // the charm has them now
  }
  for (const auto& each : maxLevel) {
    if (each->Source && each->Source->Data) set(each->Source->Data->Type, each->SourceAmount);
  }
}

void CharmsFragmentsModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (player->Currencies.empty()) return;
  // After version 7, a record with version 6 is dropped, while one with 7 or without a version is
  // accepted.
  if (player->UpdateVersion.value_or(_serverBalanceUpdateVersion) < _serverBalanceUpdateVersion) return;
  _serverBalanceUpdateVersion = player->UpdateVersion.value_or(_serverBalanceUpdateVersion);
  // Starts afresh, so a currency that is no longer in the record disappears.
  _fragments = {};
  for (const auto& each : player->Currencies) {
    if (each->Type.find("_fragment") != std::string::npos) _fragments[each->Type] = each->Value;
  }
}

}  // namespace qs::charms
