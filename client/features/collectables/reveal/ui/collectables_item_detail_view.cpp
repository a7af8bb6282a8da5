/*
 * Fills one card's page from the shared description of its set and keeps it current. SetupView
 * binds the page to one card. From then on each status update runs RefreshItem, which redraws
 * cards, rewards, capsules, progress and texts from the card's current level. ShowItem does the
 * same when the page comes into view and then plays a pending upgrade once. Whether an upgrade is
 * pending decides which animator triggers the refresh may fire, so the two must stay in step.
 */
#include "client/features/collectables/reveal/ui/collectables_item_detail_view.h"

#include "api/collectables/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/localisation/localization_manager.h"
#include "client/features/collectables/domain/item.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"
#include "engine/ui/layout.h"

namespace qs::collectables {
namespace {

constexpr int kLevelToAnimateCapsules = 1;  // the first that shows the next level too

// With the number of the card or of the set type.
std::string DetailKey(const char* part, int number) {
  return Format("VIEW:COLLECTABLESITEMDETAILS_{0}_{1}", part, number);
}

}  // namespace

void CollectablesItemDetailView::SetupView(std::shared_ptr<const CollectablesItemsDetailViewConfiguration> set,
                                           int index) {
  // The set is kept because each later refresh reads it again. SetItems and ShouldShowItemUpgrade
  // run in parallel, and at() throws if either is too short for the index.
  _set = std::move(set);
  _item = _set->SetItems.at(index);
  _isUpgradePending = _set->ShouldShowItemUpgrade.at(index);
  PrestigeButton->Clicked += {this, [this] { PrestigeClicked(); }};
  PrestigeButton->Owner().SetActive(_set->CanPlayerUpgradeToPrestige);
  HeaderText->SetText(_texts.Translate(DetailKey("HEADER", index)));
  // Each status update raises this event last, so one listener is enough.
  _item->StatusUpdated += {this, &CollectablesItemDetailView::RefreshItem};
}

bool CollectablesItemDetailView::IsCurrentItemCompleted() const {
  return CollectablesExtensions::IsCompleted(_item->State());
}

// The order matters. The refresh runs with the flag still set, so it leaves the upgrade's triggers
// alone, and it builds the level marker that AnimateUpgradeItem uses. Clearing the flag last lets
// later refreshes set the resting state.
void CollectablesItemDetailView::ShowItem() {
  Show();
  RefreshItem();
  if (_isUpgradePending) AnimateUpgradeItem();
  _isUpgradePending = false;
}

Task<> CollectablesItemDetailView::PlayShowAnimation(bool isForward) {
  ShowItem();
  ViewAnimator->SetTrigger(isForward ? "InNext" : "InPrevious");
  co_await ViewAnimator->WaitForEventAsync("InFinish");
}

// The trigger names are crossed on purpose of direction: going forward, the old page plays
// OutPrevious and the new one InNext. The page is hidden only after its animation has ended.
Task<> CollectablesItemDetailView::PlayHideAnimation(bool isForward) {
  ViewAnimator->SetTrigger(isForward ? "OutPrevious" : "OutNext");
  co_await ViewAnimator->WaitForEventAsync("OutFinish");
  Hide();
}

void CollectablesItemDetailView::RefreshItem() {
  const auto level = CollectablesExtensions::GetCurrentItemLevel(*_item);
  // Without a level nothing is redrawn, and the page keeps what it showed before.
  if (!level) return Log::Warn(this, "The card {0} has no levels", _item->Id());
  ShowCards(level);
  ShowRewards(*level);
  ShowViewStates(*level);
  ShowProgress(*level);
  ParticlesCompleted->SetActive(!_set->IsPrestige() && IsCurrentItemCompleted());
  ShowDescriptions();
}

void CollectablesItemDetailView::ShowCards(const std::shared_ptr<ItemLevel>& level) {
  const auto last = CollectablesExtensions::GetLastItemLevel(*_item);
  CurrentItem->SetupView({level, last, _item->State(), _set->SetType, _set->SetReplay});
  // The next card is drawn as collected whatever the real state is. It shows the last level if a
  // previous set is available, or else the current level.
  NextItem->SetupView({_set->IsPreviousSetAvailable() ? last : level, last, api::collectables::ItemState::Collected,
                       _set->SetType, _set->SetReplay});
  if (_set->IsPrestige()) {
    NextItem->PrestigeParticles->SetPrestigeParticles(IsCurrentItemCompleted(), /*showBurstGlow=*/true);
  }
}

void CollectablesItemDetailView::ShowRewards(const ItemLevel& level) {
  if (level.BaseRewards().empty()) {
    RewardsList->SetRewards(level.Rewards());
  } else {
    RewardsList->SetRewardsWithBaseRewards(level.Rewards(), level.BaseRewards());
  }
  for (auto* const fitter : RewardsList->Owner().GetAllInChildren<rewards::RewardSizeWidthFitter>(Search::All)) {
    fitter->Fit();
  }

  // Levels count from zero, so with four levels number 3 is the final one.
  const bool isFinal = level.Level() >= static_cast<int>(_item->Levels().size()) - 1;
  // Relies on Bronze coming before the other set types in the enum.
  const bool isBeyondBronze = _set->SetType > CollectablesAlbumSetType::Bronze;
  RewardsFinalLevelText->SetActive(isBeyondBronze && isFinal);
  RewardsNonFinalLevelText->SetActive(isBeyondBronze && !isFinal);
  LevelUpRewardNonPrestigeContainer->SetActive(!isBeyondBronze);
  LevelUpRewardPrestigeContainer->SetActive(isBeyondBronze);
  if (isBeyondBronze) RebuildLayout(*LevelUpRewardPrestigeContainer);
  RewardsAlbumSetImage->SetSprite(
      isBeyondBronze ? SetTypeSprites->GetStarSpriteByAlbumSetType(_set->SetType, /*isUnlocked=*/true) : nullptr);
}

// The template's animations show a completed card.
void CollectablesItemDetailView::ShowViewStates(const ItemLevel& level) {
  UpgradeItemAnimator->SetBool("IsPrestigeSet", _set->IsPrestige());
  // A card in progress shows two capsules except in a prestige replay. At level 0 that rule gives
  // way to whether a previous set is available, and a completed card has one capsule in any case.
  bool hasTwoCapsules = !_set->IsPrestigeReplay();
  if (IsCurrentItemCompleted()) {
    if (!_isUpgradePending) UpgradeItemAnimator->SetTrigger("FinalLevelUpgraded");
    hasTwoCapsules = false;
  } else {
    if (level.Level() == 0) hasTwoCapsules = _set->IsPreviousSetAvailable();
    InProgressContainer->SetActive(true);
    AllCompletedContainer->SetActive(false);
  }
  // While an upgrade is pending, ShowItem lets AnimateUpgradeItem fire the trigger right after
  // this refresh, so none is set here. A prestige replay gets its capsule trigger either way.
  if (!_isUpgradePending || _set->IsPrestigeReplay()) {
    UpgradeItemAnimator->SetTrigger(hasTwoCapsules ? "ShowTwoCapsules" : "ShowOneCapsule");
  }
}

void CollectablesItemDetailView::ShowProgress(const ItemLevel& level) {
  const int collected = _item->CollectedPoints();
  const int required = level.Points();
  ProgressItemText->SetText(Format("{0}/{1}", collected, required));
  // A level that needs no points counts as full, which also keeps the division below from dividing
  // by zero.
  const bool isFull = IsCurrentItemCompleted() || required <= 0;
  const float fraction = isFull ? 1 : static_cast<float>(collected) / static_cast<float>(required);
  ShowLevelMarkers(level);
  if (_set->SetType == CollectablesAlbumSetType::Bronze) return Progress->SetProgress(fraction);
  // Each level takes an equal share of the bar, and surplus points fill no more than the current
  // share. With four levels, level 1 and 30 of 60 points, the bar stands at (1 + 0.5) / 4 = 0.375.
  // With 90 of 60 it stops at (1 + 1) / 4 = 0.5.
  const float reached = static_cast<float>(level.Level()) + (collected > required ? 1 : fraction);
  Progress->SetProgress(reached / static_cast<float>(_item->Levels().size()));
}

// Markers are rebuilt on each refresh, so the old objects and the handle to the current one go
// first. Bronze returns after that clean-up and has no markers.
void CollectablesItemDetailView::ShowLevelMarkers(const ItemLevel& current) {
  for (const auto& each : _levelMarkers) Destroy(each->Owner());
  _levelMarkers.clear();
  _currentLevelMarker = nullptr;
  if (_set->SetType == CollectablesAlbumSetType::Bronze) return;
  for (const auto& level : _item->Levels()) {
    // A level is reached once the card has moved past it. At level 2 the markers of 0 and 1 are
    // reached, and that of 1 ends up as the current one if the levels are in ascending order.
    const bool isReached = level->Level() < current.Level();
    auto& marker = ItemProgressLevel.Create(ProgressContainer.Get());
    marker.Owner().SetActive(true);
    marker.SetupView(_set->SetType, isReached, level->Points(), _item->State());
    _levelMarkers.push_back(&marker);
    if (isReached) _currentLevelMarker = &marker;
  }
}

void CollectablesItemDetailView::ShowDescriptions() {
  const int replay = _set->SetReplay;
  // An earlier refresh may have hidden the subtitle in the Gold case, so it is switched on before
  // a case is chosen.
  DescriptionSubtitleText->Owner().SetActive(true);
  if (_set->IsPrestige()) {
    DescriptionTitleText->SetText(_texts.Translate("VIEW:COLLECTABLESITEMDETAILS_PRESTIGE_ACHIEVED_TITLE", replay));
    DescriptionSubtitleText->SetText(
        _texts.Translate("VIEW:COLLECTABLESITEMDETAILS_PRESTIGE_ACHIEVED_DESCRIPTION", replay, replay + 1));
  } else if (_set->SetType == CollectablesAlbumSetType::Gold && _set->IsPrestigeEnabled) {
    DescriptionTitleText->SetText(_texts.Translate("VIEW:COLLECTABLESITEMDETAILS_GOLD_ACHIEVED_TITLE"));
    DescriptionSubtitleText->SetText(_texts.Translate("VIEW:COLLECTABLESITEMDETAILS_GOLD_ACHIEVED_DESCRIPTION"));
    // The subtitle gives way when the player can move up, which is also when SetupView shows the
    // prestige button.
    DescriptionSubtitleText->Owner().SetActive(!_set->CanPlayerUpgradeToPrestige);
  } else {
    const int setType = static_cast<int>(_set->SetType);
    DescriptionTitleText->SetText(_texts.Translate(DetailKey("DESCRIPTION_TITLE", setType)));
    DescriptionSubtitleText->SetText(_texts.Translate(DetailKey("DESCRIPTION_SUBTITLE", setType)));
  }
}

void CollectablesItemDetailView::AnimateUpgradeItem() {
  // Raised before the animation, so the upgrade counts as seen even if the player leaves halfway.
  HasSeenItemUpgrade(*_item);
  if (IsCurrentItemCompleted()) {
    UpgradeItemAnimator->SetTrigger("UpgradeFinalLevel");
  } else if (_set->SetType == CollectablesAlbumSetType::Bronze) {
    const auto level = CollectablesExtensions::GetCurrentItemLevel(*_item);
    UpgradeItemAnimator->SetTrigger(level && level->Level() == kLevelToAnimateCapsules ? "Upgrade" : "ShowNextLevel");
  } else {
    // There is no marker at level 0, when no level has been reached.
    if (_currentLevelMarker) _currentLevelMarker->AnimateUpgradeItem();
    UpgradeItemAnimator->SetTrigger("ShowPrestige");
  }
}

}  // namespace qs::collectables
