/*
 * Plays the popup's texts and cards and reports the press on its button. SetupView keeps the
 * model, fills the rewards and texts at once and starts ShowSets after a delay. That routine shows
 * the completed cards, and after Bronze or Silver it reuses the same capsules for the next set.
 * The button is independent of the animation: it starts disabled, and whoever handles
 * SynchronizeRewards has to enable it.
 */
#include "client/features/collectables/sets/ui/collectables_set_complete_popup_view.h"

#include <utility>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/collectables/domain/item.h"
#include "client/features/rewards/item_views/reward_size_width_fitter.h"

namespace qs::collectables {

using api::collectables::ItemState;

namespace {

// None leaves the switch and reaches the throw, as does a value outside the enum. Without a
// default label, a compiler can warn when a new type has no text.
const char* CompletedKeyOf(CollectablesAlbumSetType completed) {
  switch (completed) {
    case CollectablesAlbumSetType::Bronze:
      return "POPUP:COLLECTABLESSETCOMPLETE_HEADER_0";
    case CollectablesAlbumSetType::Silver:
      return "POPUP:COLLECTABLESSETCOMPLETE_HEADER_1";
    case CollectablesAlbumSetType::Gold:
      return "POPUP:COLLECTABLESSETCOMPLETE_HEADER_2";
    case CollectablesAlbumSetType::Prestige:
      return "POPUP:COLLECTABLESSETCOMPLETE_PRESTIGE_LEVEL_UNLOCKED_TITLE";
    case CollectablesAlbumSetType::None:
      break;
  }
  throw ArgumentOutOfRangeException("completedLevel");
}

// Chosen by what comes next rather than by the completed set, so a Gold set without prestige and a
// Prestige set without further replays share the text for Complete.
const char* UnlockedKeyOf(UnlockedPrestigeLevel unlocked) {
  switch (unlocked) {
    case UnlockedPrestigeLevel::Silver:
      return "POPUP:COLLECTABLESSETCOMPLETE_DESCRIPTION_0";
    case UnlockedPrestigeLevel::Gold:
      return "POPUP:COLLECTABLESSETCOMPLETE_DESCRIPTION_1";
    case UnlockedPrestigeLevel::Prestige:
      return "POPUP:COLLECTABLESSETCOMPLETE_PRESTIGE_SET_UNLOCKED";
    case UnlockedPrestigeLevel::PrestigeReplay:
      return "POPUP:COLLECTABLESSETCOMPLETE_PRESTIGE_LEVEL_UNLOCKED_DESC";
    case UnlockedPrestigeLevel::Complete:
      return "POPUP:COLLECTABLESSETCOMPLETE_DESCRIPTION_2";
  }
  throw ArgumentOutOfRangeException("unlockedLevel");
}

// Rewards without a fitter keep their width.
void FitWidth(GameObject& reward) {
  if (auto* const fitter = reward.Get<rewards::RewardSizeWidthFitter>()) fitter->Fit();
}

}  // namespace

UnlockedPrestigeLevel SetCompletePopupViewModel::GetUnlockedPrestigeLevel(CollectablesAlbumSetType completed,
                                                                          bool isPrestigeEnabled) {
  switch (completed) {
    case CollectablesAlbumSetType::Bronze:
      return UnlockedPrestigeLevel::Silver;
    case CollectablesAlbumSetType::Silver:
      return UnlockedPrestigeLevel::Gold;
    case CollectablesAlbumSetType::Gold:
      // The one set whose successor depends on the switch: Gold leads to Prestige if it is enabled
      // and is otherwise the end.
      return isPrestigeEnabled ? UnlockedPrestigeLevel::Prestige : UnlockedPrestigeLevel::Complete;
    case CollectablesAlbumSetType::Prestige:
      // The replay limit is not known here. The presenter lowers this to Complete when the set
      // can't be replayed.
      return UnlockedPrestigeLevel::PrestigeReplay;
    case CollectablesAlbumSetType::None:
      break;
  }
  throw ArgumentOutOfRangeException("albumSetType");
}

void CollectablesSetCompletePopupView::Initialize() {
  UpgradeButton->Interactable = false;
  TopBar->SetActive(false);
  UpgradeButton->Clicked += {this, &CollectablesSetCompletePopupView::OnUpgradeClicked};
}

void CollectablesSetCompletePopupView::OnUpgradeClicked() {
  // Disabled before the event goes out, so a second press can't raise it again while the rewards
  // are being collected.
  UpgradeButton->Interactable = false;
  TopBar->SetActive(true);
  SynchronizeRewards(UpgradeButton->Rect().Position());
}

void CollectablesSetCompletePopupView::SetupView(SetCompletePopupViewModel model) {
  // Stored first, because ShowSets reads it long after the argument is gone.
  _model = std::move(model);
  RewardsList->SetRewards(
      _model.Rewards,
      {.OnItemAdded = &FitWidth, .TrophyPictures = _model.TrophyPictures, .IsPrestigeReplay = _model.IsPrestigeReplay});
  SetHeader();
  utils::SetTimeout(*this, {this, [this] { StartRoutine(ShowSets()); }}, OldSetAnimationDelay);
}

void CollectablesSetCompletePopupView::SetHeader() {
  std::vector<FormatArgument> completedLevel;
  std::vector<FormatArgument> nextLevel;
  // Prestige texts alone take a number. With Replay at 1, the title gets 1 and the line below it
  // 2; for other sets both lists stay empty.
  if (_model.CompletedSet == CollectablesAlbumSetType::Prestige) {
    completedLevel = {_model.Replay};
    nextLevel = {_model.Replay + 1};
  }
  SetCompleteText->Translate(CompletedKeyOf(_model.CompletedSet), std::move(completedLevel));
  SetUnlockedText->Translate(UnlockedKeyOf(_model.Unlocked), std::move(nextLevel));
}

Routine CollectablesSetCompletePopupView::ShowSets() {
  for (std::size_t i = 0; i < _model.Items.size(); ++i) {
    ShowCard(i, *_model.Items[i], ItemState::Collected, _model.CompletedSet);
    // One card per frame spreads out the creation of the capsules.
    co_yield Wait::NextFrame();
  }
  co_yield Wait::ForSeconds(CollectableCompletedSetDelay);
  PrestigeParticles->SetActive(_model.CompletedSet == CollectablesAlbumSetType::Prestige);
  // Relies on the enum's order: Gold and Prestige end here, and their completed cards stay on
  // screen.
  if (_model.CompletedSet > CollectablesAlbumSetType::Silver) co_return;

  // Hides what the next set doesn't fill: after 7 cards, a next set of 5 hides the capsules 5 and
  // 6. If it is larger instead, ShowCard creates the rest.
  for (std::size_t i = _model.NewItems.size(); i < _capsules.size(); ++i) _capsules[i]->Owner().SetActive(false);
  // Just Bronze and Silver get this far, so Unlocked is either Silver or Gold.
  const auto next = _model.Unlocked == UnlockedPrestigeLevel::Silver ? CollectablesAlbumSetType::Silver
                                                                     : CollectablesAlbumSetType::Gold;
  for (std::size_t i = 0; i < _model.NewItems.size(); ++i) {
    ShowCard(i, *_model.NewItems[i], ItemState::Uncollected, next);
    co_yield Wait::ForSeconds(CollectablePopDelay);
  }
}

void CollectablesSetCompletePopupView::ShowCard(std::size_t index, const Item& item, ItemState state,
                                                CollectablesAlbumSetType setType) {
  const auto level = CollectablesExtensions::GetLastItemLevel(item);
  // A card that is left out creates no capsule. The loop below then fills the gap for a later
  // card, so a card's index and its capsule's index stay the same.
  if (!level || index >= CapsuleCount) return Log::Warn(this, "There is no place for the card {0}", item.Id());
  while (_capsules.size() <= index) _capsules.emplace_back(&ItemTemplate.Create(ItemsContainer.Get()));
  _capsules[index]->SetupView(*level, state, setType, _model.IsPrestigeEnabled);
}

}  // namespace qs::collectables
