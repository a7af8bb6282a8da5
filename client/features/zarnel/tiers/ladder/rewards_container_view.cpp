/*
 * Builds the scrolling tier ladder and keeps it up to date. SetupSubView creates a container per
 * tier in list order, puts the jackpot item between them and, in the second form, starts a scroll
 * to the current tier or the intro. UpdateSubView later refreshes the changed tiers and may remove
 * the jackpot item. Both find containers by tier id in _tierContainers, and events from the
 * containers are passed on to this view's own listeners. SetupSubView must come first, because
 * updates rely on the badges and the form that it stores.
 */
#include "client/features/zarnel/tiers/ladder/rewards_container_view.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/zarnel/tiers/ladder/ui/rewards_tier_container_view.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"

template class qs::KnownComponent<qs::zarnel::RewardsContainerView>;

namespace qs::zarnel {
namespace {

// With further tiers to reach, the jackpot of the fifth is no longer the goal.
bool IsBeyondTierFive(const AdditionalTiersData& tiers) { return tiers.IsTierFiveUnlocked && tiers.HasAdditionalTiers; }

}  // namespace

void RewardsContainerView::OnCreated() {
  TierFiveBanner->LeaderboardButtonClicked +=
      {this, [this] { LeaderboardButtonClicked(LeaderboardNavigationSources::TierFiveBanner); }};
}

void RewardsContainerView::SetupSubView(const MilestoneRewardsViewModel& viewModel,
                                        CollectHandler onCollectRewardSelected) {
  // These fields are set before the loop because CreateTierContainer reads them. The update model
  // carries neither badges nor the form, so they must also last for later updates.
  _onCollectRewardSelected = std::move(onCollectRewardSelected);
  _tierBadges = viewModel.TierBadges;
  _rewardTiers = viewModel.RewardTiers;
  _currentTierIndex = viewModel.CurrentTierIndex;
  _isV2Enabled = viewModel.IsV2Enabled;
  // One payload for all containers of this setup, including those that an update adds later.
  _perkAnimations = std::make_shared<AnimationSynchronizePayload>();

  const bool hasJackpotItem = !IsBeyondTierFive(viewModel.AdditionalTiersData);
  if (!hasJackpotItem) ListContainerView->CreateTopSpaceObject();
  for (const auto& each : _rewardTiers) {
    // The jackpot is listed between the header and the milestones of tier five, in the second form before tier six.
    if (hasJackpotItem && _isV2Enabled && each->TierIndex == TierConstants::TierSixIndex) PlaceJackpotItem(viewModel);
    CreateTierContainer(each, viewModel.ZarnelBalance);
    if (hasJackpotItem && !_isV2Enabled && TierExtensions::IsTierFive(*each)) PlaceJackpotItem(viewModel);
    // Comes after the jackpot item of the first form is placed, so that a current tier five can
    // make that item the scroll target.
    UpdateTier(each, viewModel.ZarnelBalance, viewModel.IsFrenzyActive);
  }
  // Entries are listed as they are created, so the bottom space has to follow the loop.
  ListContainerView->CreateBottomSpaceObject(viewModel.AdditionalTiersData.HasAdditionalTiers);
  ShowTradeAndBanner(viewModel.TradeData, viewModel.AdditionalTiersData);
  ListContainerView->UpdateContentSize(!_isV2Enabled);
  if (_isV2Enabled) Spawn(viewModel.IntroAnimationSeen ? ShowDefaultView() : ShowFirstTimeIntro());
}

void RewardsContainerView::UpdateSubView(const MilestoneRewardsUpdateViewModel& viewModel) {
  _currentTierIndex = viewModel.CurrentTierIndex;
  for (const auto& each : viewModel.UpdatedTiers) {
    // Does nothing for a tier that already has a container, so an update can both add tiers and
    // refresh them.
    CreateTierContainer(each, viewModel.ZarnelBalance);
    UpdateTier(each, viewModel.ZarnelBalance, viewModel.IsFrenzyActive);
  }
  // With tier five unlocked and further tiers present, the item is removed, and no later update
  // puts it back. Otherwise it is refreshed only if no tier changed or the first changed one is
  // the tutorial's.
  if (IsBeyondTierFive(viewModel.AdditionalTiersData)) {
    RemoveJackpotItem();
  } else if (viewModel.UpdatedTiers.empty() || viewModel.UpdatedTiers.front()->IsTutorialTier) {
    UpdateTopTierJackpotListItem(viewModel.CurrentTierId == viewModel.TopTierId);
  }
  ListContainerView->UpdateContentSize(!_isV2Enabled);
  ShowTradeAndBanner(viewModel.TradeData, viewModel.AdditionalTiersData);
}

void RewardsContainerView::CreateTierContainer(const std::shared_ptr<rewards::RewardTier>& tier,
                                               std::int64_t zarnelBalance) {
  if (ContainerOf(tier->Id)) return;
  const auto& original = _isV2Enabled ? TierTemplates->GetV2TemplateForTier(tier->TierIndex)
                                      : TierTemplates->GetTemplateForTier(tier->TierIndex);
  GameObject& instance = original.Create(&ListContainerView->GetContentPanel());
  // The copy is destroyed and no entry is made for it, so ContainerOf returns null for this tier
  // and callers must check.
  if (!instance.Get<RewardsTierContainerView>()) {
    Log::Error(this, "The template {0} cannot show a tier", instance.Name());
    return Destroy(instance);
  }
  auto& container = *instance.Get<RewardsTierContainerView>();
  _tierContainers[tier->Id] = &container;
  container.CollectRewardClicked += _onCollectRewardSelected;
  container.ShowDiamondConfirmationPopup += {this, [this] { ShowDiamondConfirmationPopup(); }};
  container.OpenShop += {this, [this](auto tab) { OpenShop(tab); }};
  container.InfoButtonClicked += {this, [this] { InfoButtonClicked(); }};

  // The search goes by the tier object, not by its id. No entry at all means the tutorial's tier,
  // while an entry with a null badge still takes the normal path below.
  const auto badge = _tierBadges.find(tier);
  if (badge == _tierBadges.end()) return container.SetupTutorialSubView(*tier, *ListContainerView);
  container.SetupSubView(*tier, *ListContainerView,
                         {.Badge = badge->second,
                          .ZarnelBalance = zarnelBalance,
                          .CurrentTierIndex = _currentTierIndex,
                          .IsV2Enabled = _isV2Enabled,
                          .PerkAnimations = _perkAnimations});
  // Compares objects as well, so only the very tier that ends the list from the setup counts as
  // the last.
  if (!_rewardTiers.empty() && tier == _rewardTiers.back()) container.SetupLastTier();
}

void RewardsContainerView::UpdateTier(const std::shared_ptr<rewards::RewardTier>& tier, std::int64_t zarnelBalance,
                                      bool isFrenzyActive) {
  if (auto* container = ContainerOf(tier->Id)) container->UpdateSubView(*tier, zarnelBalance, isFrenzyActive);
  // When the player is in tier five, the ladder scrolls to the jackpot item instead of the tier,
  // as long as the item exists.
  const bool isCurrent = _currentTierIndex == TierConstants::TierFiveIndex && TierExtensions::IsTierFive(*tier);
  if (isCurrent && _jackpotItem) ListContainerView->SetScrollTarget(_jackpotItem.Get());
}

void RewardsContainerView::PlaceJackpotItem(const MilestoneRewardsViewModel& viewModel) {
  const auto& original = _isV2Enabled ? JackpotItemTemplateV2 : JackpotItemTemplate;
  auto& item = original.Create(&ListContainerView->GetContentPanel());
  item.Configure(viewModel.TopTierJackpotDecorator, viewModel.LeaderboardWidgetData);
  item.LeaderboardClicked += {this, [this](const auto& location) { LeaderboardButtonClicked(location); }};
  item.InfoButtonClicked += {this, [this] { TierFiveBannerInfoButtonClicked(); }};
  ListContainerView->AddContainerItem(item);
  _jackpotItem = &item;
}

// The list lets go of the item before it is destroyed, so it never holds a dead entry. A second
// call does nothing.
void RewardsContainerView::RemoveJackpotItem() {
  if (!_jackpotItem) return;
  ListContainerView->RemoveContainerItem(*_jackpotItem);
  Destroy(_jackpotItem->Owner());
  _jackpotItem = nullptr;
}

// Runs after containers are created in both setup and update, so new tiers get their trade button
// too.
void RewardsContainerView::ShowTradeAndBanner(const ZarnelRewardsTradeData& trade,
                                              const AdditionalTiersData& additionalTiers) {
  for (const auto& [id, each] : _tierContainers) each->SetTradeButton(trade);
  TierFiveBanner->Configure(IsBeyondTierFive(additionalTiers));
}

void RewardsContainerView::UpdateLeaderboardWidget(const LeaderboardWidgetData& widgetData) {
  if (_jackpotItem) _jackpotItem->UpdateLeaderboardWidget(widgetData);
}

void RewardsContainerView::UpdateTopTierJackpotListItem(bool isTopTier) {
  if (_jackpotItem) _jackpotItem->UpdateItem(isTopTier);
}

void RewardsContainerView::ToggleCollectionOnItem(const rewards::RewardMilestone& milestone, int tierId, bool enable) {
  if (auto* container = ContainerOf(tierId)) container->ToggleCollectionOnItem(milestone, enable);
}

void RewardsContainerView::HideTradeButton() {
  for (const auto& [id, each] : _tierContainers) each->HideTradeButton();
}

Task<> RewardsContainerView::ShowDefaultView() {
  const auto* tier = CurrentTierContainer();
  const auto* target = tier ? tier->GetCurrentScrollTarget() : nullptr;
  // Leaves before input is blocked, since there is nothing to scroll to.
  if (!target) co_return;
  // The player cannot touch the ladder while it scrolls by itself. The token ties the wait to the
  // life of this view.
  Canvas->Interactable = false;
  co_await ListContainerView->SetViewToDefaultState(*target, DestroyToken());
  Canvas->Interactable = true;
}

// Opens the last tier but one and scrolls through the whole ladder, so that the player sees what awaits him.
Task<> RewardsContainerView::ShowFirstTimeIntro() {
  // The size is unsigned, so subtracting 2 from a shorter list would wrap around. With five tiers,
  // the one opened has index 3.
  if (_rewardTiers.size() < 2) co_return;
  if (auto* last = ContainerOf(_rewardTiers[_rewardTiers.size() - 2]->Id)) last->Expand();
  // Raised before the scroll, so the intro counts as seen even if the player leaves midway.
  IntroAnimationSeen();
  Canvas->Interactable = false;
  co_await ListContainerView->SetViewToFirstTimeIntro(DestroyToken());
  // Looked up only after the wait, as an update may have changed the current tier during the
  // scroll.
  if (const auto* tier = CurrentTierContainer()) {
    co_await ListContainerView->BackToDefaultView(*tier->TierItem, DestroyToken());
  }
  Canvas->Interactable = true;
}

// Null if the backend names a tier that is not in the ladder.
RewardsTierContainerView* RewardsContainerView::CurrentTierContainer() const {
  // A negative index turns into a huge one here, so a single comparison rejects both ends.
  const auto index = static_cast<std::size_t>(_currentTierIndex);
  return index < _rewardTiers.size() ? ContainerOf(_rewardTiers[index]->Id) : nullptr;
}

RewardsTierContainerView* RewardsContainerView::ContainerOf(int tierId) const {
  const auto found = _tierContainers.find(tierId);
  return found == _tierContainers.end() ? nullptr : found->second.Get();
}

// Ends the list's activity first and then that of each tier container. The containers stay in the
// map.
void RewardsContainerView::Dispose() {
  ListContainerView->Dispose();
  for (const auto& [id, each] : _tierContainers) each->Dispose();
}

}  // namespace qs::zarnel
