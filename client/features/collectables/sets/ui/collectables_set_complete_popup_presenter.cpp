/*
 * Leads the player from a completed set to its rewards. When the popup has opened, SetupView fills
 * the view, and MoveOn then asks the backend to finish the set. The answer waits in _unclaimed
 * until the view's button hands it to Collect, which plays the animations, closes the popup and
 * starts the reveal of packs. If the popup goes first, CollectWithoutAnimation books the same
 * rewards silently. Both the button and Dispose take _unclaimed with std::exchange, so a reward is
 * not booked twice.
 */
#include "client/features/collectables/sets/ui/collectables_set_complete_popup_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/collectables/collectables_trophies_extension.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::collectables {

using rewards::RewardSeq;
using rewards::UncollectedRewardsUtilities;

namespace {

// Entries without an Item are dropped, so the result can be empty although won is not. Collect
// therefore tests won itself to learn whether the backend named rewards.
RewardSeq ItemsOf(const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& won) {
  return Seq(won).Select([](const auto& each) { return each->Item; }).WhereNotNull();
}

}  // namespace

void CollectablesSetCompletePopupPresenter::Initialize() {
  // Read once, before the backend is asked to finish the set, so that the later steps still judge
  // the completed set if the current type changes meanwhile.
  _setType = _prestige.CurrentSetType();
  View().SynchronizeRewards += {this, &CollectablesSetCompletePopupPresenter::OnClaimed};
}

void CollectablesSetCompletePopupPresenter::OnTransitionInFinished() {
  // Another screen has replaced the popup for a while, and the set is done.
  if (CollectablesExtensions::AreAllItemsShown(*_set)) return CloseView();
  // GetUnlockedPrestigeLevel throws for None, so such a set has to leave before SetupView. The
  // test relies on the order of the enum, from Bronze up to Prestige.
  if (_setType < CollectablesAlbumSetType::Bronze || _setType > CollectablesAlbumSetType::Prestige) {
    Log::Warn(this, "The set {0} is none that the player collects", _set->Id());
    return CloseView();
  }
  // Filled before the call goes out, because the next set and the replay count are read from
  // models that the call can change.
  SetupView();
  Spawn(MoveOn());
}

void CollectablesSetCompletePopupPresenter::SetupView() {
  const auto album = _prestige.CurrentAlbum();
  const auto next = album ? CollectablesExtensions::GetNextSet(album->Sets()) : nullptr;
  const bool isPrestigeEnabled = _prestige.IsPrestigeEnabled();
  auto unlocked = SetCompletePopupViewModel::GetUnlockedPrestigeLevel(_setType, isPrestigeEnabled);
  const bool isPrestige = unlocked == UnlockedPrestigeLevel::PrestigeReplay;
  // Decided before unlocked can be lowered to Complete, so a last replay still counts as one. With
  // CurrentSetReplay at 0 this is the first completion and earns the trophy; with 2 it is a
  // replay.
  _isPrestigeReplay = isPrestige && _collectables.CurrentSetReplay() > 0;
  if (isPrestige && !_collectables.IsSetReplayable(_set->Id())) unlocked = UnlockedPrestigeLevel::Complete;
  // CurrentSetReplay starts at 0 and the view's number at 1, so a count of 2 is shown as 3.
  // Without an album or a next set, NewItems is empty.
  View().SetupView({.Items = _set->Items(),
                    .NewItems = next ? next->Items() : ItemList(),
                    .CompletedSet = _setType,
                    .Unlocked = unlocked,
                    .Rewards = _set->Rewards(),
                    .Replay = _collectables.CurrentSetReplay() + 1,
                    .IsPrestigeEnabled = isPrestigeEnabled,
                    .IsPrestigeReplay = _isPrestigeReplay,
                    .TrophyPictures = &_trophyPictures});
}

// The rewards are paid once the backend answers, so they are counted even if the popup has closed by then.
Task<> CollectablesSetCompletePopupPresenter::MoveOn() {
  const CancellationToken closed = Token();
  try {
    WonRewards won = co_await FinishSet();
    CountBoxesIn(won);  // now, because the next fetch of the cards includes them
    if (closed.IsCancelled()) co_return CollectWithoutAnimation(won);
    // Has to come before the move in the next line, which empties won.
    _withheld = _collection.Withhold(ItemsOf(won));
    _unclaimed = std::move(won);
    // The rewards are already in _unclaimed here. If the replay fails or the popup closes during
    // it, Dispose can still book them.
    if (_setType == CollectablesAlbumSetType::Prestige) co_await PlayPrestigeSetAgain();
    if (!closed.IsCancelled()) View().EnableUpgradeButton();
  } catch (...) {
    const auto failure = std::current_exception();
    // The order decides what the player sees: nothing if the popup has closed, a plain close for a
    // refusal after the season, and an error with a restart for the rest.
    if (closed.IsCancelled()) co_return;
    if (IsRefusedAfterSeason(failure)) co_return CloseView();
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
}

Task<CollectablesSetCompletePopupPresenter::WonRewards> CollectablesSetCompletePopupPresenter::FinishSet() {
  // Bronze and Silver are finished by the id of the set, Gold and Prestige by the ids of all its
  // cards.
  if (_setType <= CollectablesAlbumSetType::Silver) return _upgrades.UpgradeSet(_set->Id());
  std::vector<int> cards;
  for (const auto& item : _set->Items()) cards.push_back(item->Id());
  return _upgrades.UpgradeItems(std::move(cards));
}

Task<> CollectablesSetCompletePopupPresenter::PlayPrestigeSetAgain() {
  // Asked again after FinishSet, whose answer may have used up the last replay. The refresh
  // follows in either case, and after the replay, so that it fetches the state the replay left.
  if (_collectables.IsSetReplayable(_set->Id())) co_await _upgrades.ReplaySet(_set->Id());
  co_await _collectables.Refresh();
}

void CollectablesSetCompletePopupPresenter::OnClaimed(Vector3 buttonPosition) {
  if (_unclaimed) Spawn(Collect(*std::exchange(_unclaimed, std::nullopt), buttonPosition));
}

Task<> CollectablesSetCompletePopupPresenter::Collect(WonRewards won, Vector3 buttonPosition) {
  // Splits twice: of coins, a trophy and a pack, the pack goes to packs, the trophy to trophies
  // and the coins to flying.
  const auto [plain, packs] = UncollectedRewardsUtilities::SplitRewardPacks(ItemsOf(won));
  const auto [trophies, flying] = CollectablesTrophiesExtension::SplitCollectablesTrophies(plain);
  // After a lost answer, the backend has paid already and names no rewards.
  RecordTrophy(won.empty() ? CollectablesTrophiesExtension::SplitCollectablesTrophies(_set->Rewards()).first
                           : trophies);
  const auto orbs = std::make_shared<rewards::RewardPacksPayload>(RewardSeq(packs));
  // Releases everything, then holds back the packs alone. Their handles now belong to the payload,
  // so they outlast this popup until the reveal is done with them.
  _withheld.clear();
  orbs->Withheld = _collection.Withhold(RewardSeq(packs));
  if (!flying.empty()) co_await ToTask(_walletCollection.Execute(flying, buttonPosition));
  CloseView();
  if (packs.empty()) co_return;
  // The home is about to return. On its layer, the reveal would replace it before it has opened, and then lead to the
  // lobby.
  _reveal.Execute(orbs, {.OpenOnPopupsUpper = true});
}

void CollectablesSetCompletePopupPresenter::RecordTrophy(const std::vector<std::shared_ptr<TrophyData>>& trophies) {
  // Comes before the warning, because a replay earns no trophy and its absence is nothing to log.
  if (_isPrestigeReplay) return;
  if (!trophies.empty()) return _trophies.UpdateTrophyAsAchieved(*trophies.front());
  Log::Warn(this, "Collectables set with Id: {0} and Name: {1} does not have a trophy configured!", _set->Id(),
            _set->Name());
}

void CollectablesSetCompletePopupPresenter::CountBoxesIn(const WonRewards& won) {
  std::vector<std::shared_ptr<api::shared::ICollectablesBoxReward>> boxes;
  if (!UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(won, rewards::RewardType::CollectablesBox, boxes)) {
    return;
  }
  _cards.SynchroniseBoxes(Seq(boxes).Select([](const auto& box) { return box->Value; }).WhereNotNull());
}

void CollectablesSetCompletePopupPresenter::CollectWithoutAnimation(const WonRewards& won) {
  // Released first, so that the counters take in what is booked next. Packs are unpacked because
  // no reveal will follow.
  _withheld.clear();
  _collection.SynchroniseRewards(UncollectedRewardsUtilities::Unpack(ItemsOf(won)), /*collectAllByType=*/true);
}

void CollectablesSetCompletePopupPresenter::Dispose() {
  // Empty after a claim, and also before the backend has answered; in that case MoveOn books the
  // rewards itself.
  if (_unclaimed) CollectWithoutAnimation(*std::exchange(_unclaimed, std::nullopt));
}

}  // namespace qs::collectables
