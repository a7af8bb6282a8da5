/*
 * Draws one rank of the battle pass: its name, its state, the progress towards the next level and
 * the rewards on offer. The level data comes first and settles the status, which the uncollected
 * rewards then refine, because a complete rank shows either a claim button or a claimed panel.
 * Clicks are passed on as an event, and the view claims nothing itself. For the flights it reports
 * where the listed currencies stand on the screen.
 */
#include "client/features/starscapes/ranks/ui/starscapes_rank_view.h"

#include <utility>

#include "base/format.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/seasons/battle_passes/battle_pass.h"

namespace qs::starscapes {

using effects::CollectionItemType;
using rewards::CurrencyRewardView;
using rewards::WrappedRewardType;

// With currentLevel 3, level 2 is Complete, level 3 is InProgress and level 4 is Locked.
StarscapesRankStatus StatusOfRank(int level, int currentLevel) {
  if (level == currentLevel) return StarscapesRankStatus::InProgress;
  return level < currentLevel ? StarscapesRankStatus::Complete : StarscapesRankStatus::Locked;
}

void StarscapesRankView::Initialize() {
  // The button is optional, and a rank without one never raises the event from here.
  if (_claimButton) _claimButton->Clicked += {this, [this] { ClaimButtonClicked(); }};
}

void StarscapesRankView::ApplyBattlePassLevelData(const seasons::BattlePassLevel& level,
                                                  const seasons::BattlePassLevel& next,
                                                  const seasons::BattlePass& pass) {
  // The amount belongs to the next level, because the row shows the way there. The name comes from
  // the level itself.
  const int target = next.CompleteAmount;
  _nameText->SetText(level.Name);
  // Stored because SetUncollectedRewards depends on it, so this method has to run first.
  _status = StatusOfRank(level.Level, pass.CurrentLevel);
  switch (_status) {
    case StarscapesRankStatus::Locked:
      _claimButtonContainer->SetActive(false);
      _lockedPanel->SetActive(true);
      _lockedText->SetText(std::to_string(target));
      break;
    case StarscapesRankStatus::InProgress:
      // The bar and its text are both optional. If either is absent, neither is filled.
      if (!_progressBar || !_progressText) break;
      // The casts avoid integer division: 30 of 120 gives 0.25, not 0. A target of 0 gives 0
      // instead of a division by zero.
      _progressBar->SetProgress(target > 0 ? static_cast<float>(pass.CurrentAmount) / static_cast<float>(target) : 0);
      _progressText->SetText(Format("{0}/{1}", pass.CurrentAmount, target));
      break;
    case StarscapesRankStatus::Complete:
      _lockedPanel->SetActive(false);
      // A complete rank starts out as claimed. The button appears only when SetUncollectedRewards
      // finds something to claim.
      _claimButtonContainer->SetActive(false);
      _claimedPanel->SetActive(true);
      _claimedText->SetText(std::to_string(target));
      break;
  }
  // In a pass with 8 levels the headers switch when next.Level is 8. The switch goes one way, and
  // a later call with another level does not restore the first header.
  if (_nextRankHeader && _finalRankHeader && next.Level == std::ssize(pass.Levels)) {
    _finalRankHeader->SetActive(true);
    _nextRankHeader->SetActive(false);
  }
}

void StarscapesRankView::SetUncollectedRewards(std::vector<std::shared_ptr<rewards::IUncollectedReward>> uncollected) {
  _uncollectedRewards = std::move(uncollected);
  const bool canClaim = !_uncollectedRewards.empty();
  // The button and the claimed panel exclude each other. Locked ranks and the one in progress keep
  // the panels that they have.
  if (_status == StarscapesRankStatus::Complete) {
    _claimButtonContainer->SetActive(canClaim);
    _claimedPanel->SetActive(!canClaim);
  }
  // Amounts are hidden on locked ranks with nothing to claim and on ranks whose rewards have been
  // collected.
  const bool showsAmounts = canClaim || _status == StarscapesRankStatus::InProgress;
  for (const auto& each : _rewardsListView->RewardViews()) {
    // The list mixes several kinds of reward view, and the cast picks out those that show a
    // currency amount.
    if (auto* currency = dynamic_cast<CurrencyRewardView*>(each.Get())) currency->SetAmountActive(showsAmounts);
  }
  for (const auto& each : _rewardsListView->RewardPackViews()) each->SetTextActive(showsAmounts);
}

void StarscapesRankView::SetClaimButtonInteractable(bool isInteractable) {
  if (_claimButton) _claimButton->Interactable = isInteractable;
}

// Coins and Zarnel fly from where they are listed, everything else from the button.
std::map<CollectionItemType, Vector3> StarscapesRankView::GetRewardPositions() const {
  // Emplace keeps the first position for a type, so a second Coins entry further down does not
  // move the starting point.
  std::map<CollectionItemType, Vector3> positions;
  for (const auto& each : _rewardsListView->RewardViews()) {
    const auto* currency = dynamic_cast<const CurrencyRewardView*>(each.Get());
    if (!currency) continue;
    switch (currency->ShownType()) {
      case WrappedRewardType::Coins:
        positions.emplace(CollectionItemType::Coins, currency->Transform().Position());
        break;
      case WrappedRewardType::Zarnel:
        positions.emplace(CollectionItemType::Zarnel, currency->Transform().Position());
        break;
      default:
        positions.emplace(CollectionItemType::Unknown, _claimButton->Rect().Position());
    }
  }
  return positions;
}

}  // namespace qs::starscapes
