/*
 * Hands the items of the jackpot set to the letter views by position and shows the reward that
 * goes with them. SetupView fills the letters and starts their entry animation. After that the new
 * letters are lit either by SynchroniseView, one by one with pauses, or by RefreshView, all in one
 * go. The active state of FireworksContainer is shared by these two: it records that a celebration
 * has begun.
 */
#include "client/features/collectables/home/ui/collectables_home_album_jackpot_view.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/collectables/records.h"
#include "base/log/log.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/set.h"

namespace qs::collectables {
namespace {

constexpr const char* kJackpotsLeft = "VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_10";
constexpr const char* kConsolation = "VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_1";
constexpr const char* kJackpotClaimed = "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_0";
constexpr const char* kConsolationClaimed = "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_1";

}  // namespace

void CollectablesHomeAlbumJackpotView::OnCreated() {
  // Connected here and not in SetupView, which can run many times on the same letters.
  for (const auto& letter : JackpotItemViews) {
    letter->OnJackpotItemSelected +=
        {this, [this](std::shared_ptr<Item> item) { OnJackpotItemSelected(std::move(item)); }};
  }
}

void CollectablesHomeAlbumJackpotView::SetupView(std::shared_ptr<Set> set) {
  _set = std::move(set);
  const auto items = _set->Items();
  for (std::size_t i = 0; i < items.size(); ++i) {
    if (i < JackpotItemViews.size()) {
      JackpotItemViews[i]->SetupView(items[i]);
    } else if (items[i]->State() == api::collectables::ItemState::Collected) {
      _upgrades.SetItemUpgradeSeen(*items[i]);  // otherwise the home would wait for it to light up
    }
  }
  ShowReward();
  // A second SetupView may come while the letters still enter. The old routine is stopped so that
  // two of them don't trigger the same letters.
  StopRoutine(_entry);
  _entry = StartRoutine(PlayEntry());
}

Routine CollectablesHomeAlbumJackpotView::PlayEntry() {
  for (const auto& letter : JackpotItemViews) {
    letter->LetterAnimator->SetTrigger(letter->Play);
    co_yield Wait::ForSeconds(CardsAnimationInterval);
  }
}

int CollectablesHomeAlbumJackpotView::CanBeSynchronisedItemViewsCount() const {
  return static_cast<int>(
      std::ranges::count_if(JackpotItemViews, [](const auto& letter) { return letter->CanSynchroniseView(); }));
}

Routine CollectablesHomeAlbumJackpotView::SynchroniseView() {
  for (const auto& letter : JackpotItemViews) {
    // Asked when the loop gets to the letter. ShowUpgrade clears the flag, so a letter that has
    // been lit leaves the count of waiting views before the pause that follows.
    if (!letter->CanSynchroniseView()) continue;
    letter->ShowUpgrade(letter->Play);
    co_yield Wait::ForSeconds(letter->SynchroniseViewDelay);
  }
  // The set is null until SetupView has run. The celebration depends on the set alone, not on
  // whether a letter was lit above.
  if (!_set || !CollectablesExtensions::AreAllItemsMaxed(*_set)) co_return;
  // Stays active after this routine ends, until OnEnabled switches it off. RefreshView takes it as
  // the sign that letters may be in the middle of the sequence.
  FireworksContainer->SetActive(true);
  co_yield Wait::ForSeconds(CompleteSequenceInterval);
  PlayAll(CollectablesHomeAlbumJackpotItemView::SequenceInit);
  // The interval passes once before SequenceInit and once after each letter, so five letters take
  // six intervals before SequenceOutro.
  for (const auto& letter : JackpotItemViews) {
    letter->LetterAnimator->SetTrigger(letter->SequencePlay);
    co_yield Wait::ForSeconds(CompleteSequenceInterval);
  }
  PlayAll(CollectablesHomeAlbumJackpotItemView::SequenceOutro);
  co_yield Wait::ForSeconds(CompleteOutroDelay);
}

void CollectablesHomeAlbumJackpotView::RefreshView() {
  for (const auto& letter : JackpotItemViews) {
    // A waiting letter is lit and skips its animation. One already seen needs Skip just to leave a
    // celebration, and is otherwise left alone.
    if (letter->CanSynchroniseView()) {
      letter->ShowUpgrade(letter->Skip);
    } else if (FireworksContainer->IsActive()) {
      letter->LetterAnimator->SetTrigger(letter->Skip);
    }
  }
}

void CollectablesHomeAlbumJackpotView::PlayAll(AnimatorHash trigger) {
  for (const auto& letter : JackpotItemViews) letter->LetterAnimator->SetTrigger(trigger);
}

void CollectablesHomeAlbumJackpotView::ShowReward() {
  const SpecialReward& special = _set->SpecialReward();
  const auto jackpot = special.LimitedRewardsInfo();
  const auto consolation = special.ConsolationRewardsInfo();
  // A missing reward becomes an empty list, so the callers needn't check for one.
  const auto show = [this](const auto& reward) {
    JackpotRewardView->ConfigureWithTotalAmount(reward ? reward->Rewards : RewardList(), nullptr, nullptr);
  };
  // Here the outcome is settled, and the jackpot goes before the consolation if both are
  // collected. If neither is, the reward and label stay as they were.
  if (CollectablesExtensions::AreAllItemsShown(*_set)) {
    if (jackpot && jackpot->Collected) {
      show(jackpot);
      ShowLabel(kJackpotClaimed);
    } else if (consolation && consolation->Collected) {
      show(consolation);
      ShowLabel(kConsolationClaimed);
    } else {
      Log::Warn(this, "Jackpot Set recognised as claimed but special rewards data doesn't reflect this");
    }
    return;
  }
  // With a limit of 100 and 97 players, 3 are left and the jackpot is on offer. At 100 or more the
  // result is zero or negative, and the consolation takes its place.
  const int left = special.PlayerLimit() - special.PlayersCollected();
  if (left > 0) {
    show(jackpot);
    ShowLabel(kJackpotsLeft, left);
  } else {
    show(consolation);
    ShowLabel(kConsolation);
  }
}

// A value goes to two places: into the translated text as its argument, and as plain digits into a
// text of its own.
void CollectablesHomeAlbumJackpotView::ShowLabel(const char* key, std::optional<int> value) {
  if (value) {
    JackpotRewardText->Translate(key, {*value});
  } else {
    JackpotRewardText->Translate(key);
  }
  JackpotRewardTextValue->SetText(value ? std::to_string(*value) : "");
}

}  // namespace qs::collectables
