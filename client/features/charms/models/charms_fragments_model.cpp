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

void CharmsFragmentsModel::UpdateMaxLevelCharmsFragments(
    const std::vector<std::shared_ptr<api::charms::IMaxLevelCharm>>& charms) {
  for (const auto& each : charms) {
    if (!each->Source || !each->Source->Data) continue;
    auto balance = _fragments.find(each->Source->Data->Type);
    if (balance != _fragments.end()) balance.value() = each->SourceAmount;
  }
}

void CharmsFragmentsModel::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (player->Currencies.empty()) return;
  if (player->UpdateVersion.value_or(_serverBalanceUpdateVersion) < _serverBalanceUpdateVersion) return;
  _serverBalanceUpdateVersion = player->UpdateVersion.value_or(_serverBalanceUpdateVersion);
  _fragments = {};
  for (const auto& each : player->Currencies) {
    if (each->Type.find("_fragment") != std::string::npos) _fragments[each->Type] = each->Value;
  }
}

}  // namespace qs::charms
