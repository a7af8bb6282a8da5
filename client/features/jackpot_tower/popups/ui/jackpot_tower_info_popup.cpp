/*
 * Lists what special keys buy, one entry for each trade that has a reward. The presenter reduces a
 * trade to its first cost and first reward, the view picks a template by reward type, and the
 * entry fills in its two texts. The payload has to arrive before Initialize, which reads it to
 * decide whether the opening is logged. An active tutorial blocks the back button.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_info_popup.h"

#include <algorithm>

#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::jackpot_tower {
namespace {

[[maybe_unused]] const bool kShowsKeys = FinishSkeleton<JackpotTowerInfoPopupEntryView>(
    [](JackpotTowerInfoPopupEntryView& entry) { entry.IndexText->SetText("{0}"); });

}  // namespace

void JackpotTowerInfoPopupEntryView::Configure(int cost, const std::shared_ptr<rewards::IReward>& reward) {
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(reward);
  // The text serves as its own pattern: "{0}" with a cost of 3 becomes "3". The placeholder is
  // gone afterwards, so an entry can take a cost only once.
  IndexText->SetText(Format(IndexText->GetText(), cost));
  DescriptionText->SetText(pack && pack->Value
                               ? rewards::RewardPacksExtensions::GetRewardPackAssetIdBasedName(*pack->Value)
                               : utils::CurrencyFormatUtil::Format(rewards::RewardExtensions::GetAmount(reward), true));
}

void JackpotTowerInfoPopupView::ConfigureTradeRewards(const std::vector<JackpotTowerInfoTradeViewModel>& trades) {
  for (const auto& each : trades) {
    if (!each.Reward) continue;
    TemplateFor(rewards::TypeOf(each.Reward)).Create(EntriesContainer.Get()).Configure(each.Cost, each.Reward);
  }
}

// The first record with the type wins. DefaultTemplate steps in if no record matches, or if the
// matching one has no template.
const TemplateRef<JackpotTowerInfoPopupEntryView>& JackpotTowerInfoPopupView::TemplateFor(
    rewards::RewardType type) const {
  const auto found =
      std::ranges::find_if(RewardTypeTemplates, [type](const auto& each) { return *each->RewardType == type; });
  return found == RewardTypeTemplates.end() || !(*found)->RewardTemplate ? DefaultTemplate : (*found)->RewardTemplate;
}

void JackpotTowerInfoPopupPresenter::Initialize() {
  View().CloseClicked += {this, &JackpotTowerInfoPopupPresenter::CloseView};
  IgnoreBackButton = _tutorial.IsTutorialActive();
  View().ConfigureTradeRewards(GetTrades());
  if (_isFirstVisit) _analytics.LogTutorialOpened(TutorialAnalyticsLocation);
}

void JackpotTowerInfoPopupPresenter::Dispose() {
  if (_isFirstVisit) _analytics.LogTutorialClosed(TutorialAnalyticsLocation);
}

std::vector<JackpotTowerInfoTradeViewModel> JackpotTowerInfoPopupPresenter::GetTrades() const {
  std::vector<JackpotTowerInfoTradeViewModel> trades;
  for (const auto& each : _trades.TradeActions()) {
    // A trade without costs counts as 0. One without rewards keeps a null here, which
    // ConfigureTradeRewards skips.
    trades.push_back({.Cost = each->Costs.empty() ? 0 : static_cast<int>(each->Costs.front()->Amount),
                      .Reward = each->Rewards.empty() ? nullptr : each->Rewards.front()});
  }
  // The sort is stable, so trades of equal cost keep their order from TradeActions: costs of 1, 3,
  // 2, 3 become 3, 3, 2, 1, with the earlier 3 still in front.
  std::ranges::stable_sort(trades, std::greater(), &JackpotTowerInfoTradeViewModel::Cost);
  return trades;
}

}  // namespace qs::jackpot_tower
