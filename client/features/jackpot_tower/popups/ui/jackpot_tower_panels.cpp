/*
 * Wires two panels that hide their own object when closed: one rebuilds a list of reward views on
 * each call, the other passes its exit click on as an event.
 */
#include <utility>

#include "client/features/jackpot_tower/popups/jackpot_tower_exit_without_reward_view.h"
#include "client/features/jackpot_tower/popups/jackpot_tower_orb_odds_info_popup.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

void JackpotTowerOrbOddsInfoPopup::OnCreated() {
  CloseButton->Clicked += {this, [this] { Owner().SetActive(false); }};
}

void JackpotTowerOrbOddsInfoPopup::InitializeOddsInfo(const rewards::RewardList& rewards) {
  // The exchange empties _items before anything is destroyed, so a repeated call starts afresh and
  // keeps no pointer to an old item.
  for (const auto& each : std::exchange(_items, {})) {
    if (each) Destroy(each->Transform().Owner());
  }
  for (const auto& each : rewards) {
    rewards::IRewardView* item = RewardViews->GetRewardInstance(each, *RewardsContainer);
    // A reward that the provider has no view for is left out of the list.
    if (!item) continue;
    item->Configure(each, {});
    item->Transform().SetLocalScale({1, 1, 1});
    item->Transform().SetLocalPosition({});
    item->Transform().Owner().SetActive(true);
    _items.push_back(item);
  }
}

void JackpotTowerExitWithoutRewardView::OnCreated() {
  ExitButton->Clicked += {this, [this] { ExitJackpotTowerClicked(); }};
  CloseButton->Clicked += {this, [this] { Owner().SetActive(false); }};
}

}  // namespace qs::jackpot_tower
