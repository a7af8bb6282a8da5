/*
 * Runs the two onboarding popups: an invitation that opens the star map, and a reward popup that
 * leads on to the info pages. The reward payload decides the route. Rewards already marked as
 * collected just fly to the counters, while others are first collected through the helper. Both
 * routes yield an optional bundle of reward packs: if there is one, the reveal can take over,
 * otherwise the popup closes and the info view follows when the flights are over.
 */
#include "client/features/starscapes/ranks/ui/starscapes_on_boarding_popups.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/audio/audio_manager.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::starscapes {

using views::ViewDefinitions;

void StarscapesOnBoardingIntroPresenter::Initialize() {
  View().CloseClicked += {this, &StarscapesOnBoardingIntroPresenter::CloseView};
  View().OnBoardingButton->Clicked += {this, &StarscapesOnBoardingIntroPresenter::OnOpenStarscapesClicked};
}

void StarscapesOnBoardingIntroPresenter::OnOpenStarscapesClicked() {
  CloseView();
  _openHome.Execute("Onboarding");
}

// Exactly one of the two sub-headers is active afterwards: level 1 or lower shows the one for new
// users, level 2 or higher the one for old users.
void StarscapesOnBoardingRewardView::SetStarLevel(int level) {
  constexpr int kInitialLevel = 1;
  _starLevel->SetText(std::to_string(level));
  _subHeaderOldUser->Owner().SetActive(level > kInitialLevel);
  _subHeaderNewUser->Owner().SetActive(level <= kInitialLevel);
}

void StarscapesOnBoardingRewardPresenter::SetPayload(
    std::vector<std::shared_ptr<rewards::IUncollectedReward>> uncollected) {
  _uncollectedRewards = std::move(uncollected);
  // Reads the member, because the parameter has been moved from. Entries without an item are
  // dropped, so _items can be shorter than _uncollectedRewards.
  _items = Seq(_uncollectedRewards).Select([](const auto& each) { return each->Item; }).WhereNotNull();
  // One uncollected entry is enough to send the whole list through the backend. An empty list
  // counts as collected.
  _areCollected = std::ranges::all_of(_uncollectedRewards, [](const auto& each) { return each->Collected; });
  SetRewards(_items);
}

void StarscapesOnBoardingRewardPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  IgnoreBackButton = true;
  ConfigureView();
  // Relies on SetPayload having run before. The withholding applies only to the collected case,
  // where the balance is already ahead of the counters.
  if (_areCollected) WithholdUntilClaimed(_collection.Withhold(_items));
  View().SetStarLevel(_home.UserStarLevel());
}

Task<> StarscapesOnBoardingRewardPresenter::Collect(Vector3 claimButtonPosition, CancellationToken) {
  const Packs packs =
      _areCollected ? FlyCollected(claimButtonPosition) : co_await CollectFromBackend(claimButtonPosition);
  // The player may have left during the backend call. Null packs mean that there is nothing to
  // reveal, and both cases go on to the ordinary close.
  if (packs && !HasPlayerLeft()) {
    // The history entry has to be made before the reveal replaces the popup.
    _viewManager.AddViewToHistoryOnLayer(views::ViewLayerNames::Popups);  // the reveal returns to the map
    if (_reveal.Execute(packs)) co_return;                                // it replaces the popup
  }
  CloseView();
  Spawn(ShowInfoAfterFlights());
}

Task<StarscapesOnBoardingRewardPresenter::Packs> StarscapesOnBoardingRewardPresenter::CollectFromBackend(
    Vector3 claimButtonPosition) {
  // The ordered list is a separate value, and _uncollectedRewards keeps its order.
  const auto ordered = rewards::UncollectedRewardsUtilities::WithAllocatedItemsLast(_uncollectedRewards);
  const auto result =
      co_await ToTask(_collection.Collect(ordered, claimButtonPosition, /*skipRewardPackCollection=*/false));
  // The view can disappear while the collection is awaited, so it is checked before its sound is
  // read.
  if (HasView()) _audio.Play(View().RewardSound.Get());
  co_return result.Payload;
}

StarscapesOnBoardingRewardPresenter::Packs StarscapesOnBoardingRewardPresenter::FlyCollected(
    Vector3 claimButtonPosition) {
  // Packs are kept apart, because they go to the reveal and do not fly to a counter.
  const auto [others, packs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(_items);
  if (!others.empty()) {
    _collection.SynchroniseRewards(rewards::RewardSeq(others), claimButtonPosition, /*collectAllByType=*/true,
                                   /*doNotSyncBalance=*/false);
  }
  // Returns null rather than an empty payload, since Collect tests the pointer to decide on the
  // reveal.
  return packs.empty() ? nullptr : std::make_shared<rewards::RewardPacksPayload>(rewards::RewardSeq(packs));
}

Task<> StarscapesOnBoardingRewardPresenter::ShowInfoAfterFlights() {
  // Each branch checks for a view that shows the player is still here: the waiting view after a
  // flight, or the star map if nothing is flying. Without that check the info view could open over
  // an unrelated screen.
  if (_flights.HasActiveCollectionAnimation()) {
    const auto& waitingView = ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation;
    _viewManager.OpenView(waitingView);
    co_await WaitUntil([this] { return !_flights.HasActiveCollectionAnimation(); });
    if (!_viewManager.IsViewOpen(*waitingView)) co_return;  // another popup or a restart has replaced it
  } else if (!_viewManager.IsViewOpen(*ViewDefinitions::StarscapesHome)) {
    co_return;
  }
  _viewManager.OpenView(ViewDefinitions::StarscapesInfo);
}

}  // namespace qs::starscapes
