/*
 * Chooses which rewards the popup shows when a season has ended, and collects the open ones on the
 * claim. SetPayload has to run before Initialize, which reads the season name from the payload.
 */
#include "client/features/seasons/turnover/ui/season_change_uncollected_rewards_popup.h"

#include <utility>

#include "api/shared/records.h"
#include "client/features/rewards/uncollected/collect_uncollected_rewards_command.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"

namespace qs::seasons {
namespace {

using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;

// Shows what is inside the packs. Their Zarnel belonged to the season that has ended.
Rewards Unwrapped(const Rewards& credited) {
  Rewards shown;
  for (const auto& each : credited) {
    const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(each);
    if (!pack) {
      shown.push_back(each);
      continue;
    }
    if (!pack->Value) continue;
    for (const auto& inside : pack->Value->Rewards) {
      if (rewards::TypeOf(inside) != rewards::RewardType::Zarnel) shown.push_back(inside);
    }
  }
  return shown;
}

}  // namespace

void SeasonChangeUncollectedRewardsPresenter::SetPayload(SeasonChangeUncollectedRewardsViewModel payload) {
  _payload = std::move(payload);
  Rewards shown;
  for (const auto& each : _payload.UncollectedRewards) {
    if (each->Item) shown.push_back(each->Item);
  }
  // The credited rewards are a fallback, used only if no uncollected reward has an item to show.
  if (shown.empty()) shown = Unwrapped(_payload.Rewards);
  SetRewards(rewards::RewardSeq(std::move(shown)));
}

void SeasonChangeUncollectedRewardsPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  ConfigureView();
  View().SetMessage(_payload.SeasonName);
  IgnoreBackButton = true;
}

void SeasonChangeUncollectedRewardsPresenter::Dispose() {
  if (_payload.OnPopupClosed) _payload.OnPopupClosed();
}

Task<> SeasonChangeUncollectedRewardsPresenter::Collect(Vector3 claimButtonPosition, CancellationToken token) {
  // With nothing to collect, or with the feature turned off, the claim merely closes the popup.
  if (!_payload.UncollectedRewards.empty() && _seasonEnd.AreUncollectedRewardsEnabled()) {
    co_await _collect.Execute(rewards::UncollectedRewardSeq(_payload.UncollectedRewards), claimButtonPosition,
                              std::move(token));
  }
  CloseView();
}

}  // namespace qs::seasons
