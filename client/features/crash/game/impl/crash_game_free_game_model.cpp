/*
 * Collects the periodic bonus that brings a free game, and tells listeners whether the player has
 * one. New bonus data and init data both lead to CheckAvailability, which either sets an alarm for
 * the end of the wait or starts a collection. A collection is followed by a refresh of the items
 * and of the bonuses, and the end of a wait by a refresh of the bonuses. The collection state and
 * the collected flag together keep one bonus from being collected twice.
 */
#include "client/features/crash/game/impl/crash_game_free_game_model.h"

#include <algorithm>
#include <utility>

#include "api/bonuses/records.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/player/bet_configuration.h"

namespace qs::crash {
namespace {

using api::bonuses::IPeriodicBonus;
using rewards::AllocatedItemType;

constexpr const char* kFreeGame = "crash_game_free_spin";  // the bonus, and the item that it brings

constexpr errors::CataloguedError kClaimError("CRASH_GAME_FREE_GAME_BONUS_CLAIM_ERROR");
constexpr errors::CataloguedError kRefreshError("CRASH_GAME_FREE_GAME_BONUS_REFRESH_ERROR");
constexpr errors::CataloguedError kItemError("CRASH_GAME_FREE_GAME_ALLOCATED_ITEM_ERROR");

}  // namespace

void CrashGameFreeGameModel::Initialize() {
  _router.Subscribe<api::init::IInitData>({this, &CrashGameFreeGameModel::OnInitData});
  _bonuses.BonusDataUpdated += {this, &CrashGameFreeGameModel::CheckAvailability};
  _items.OnItemsUpdated += {this, &CrashGameFreeGameModel::OnItemsUpdated};
}

// If the response to the collection is lost, the free game comes with the list that the client then fetches.
void CrashGameFreeGameModel::OnItemsUpdated() {
  if (HasFreeGame() == _hadFreeGame) return;
  // The two differ here, so flipping the flag makes it equal to HasFreeGame(). An update that
  // changes nothing for the free game tells nobody.
  _hadFreeGame = !_hadFreeGame;
  FreeGameAvailabilityChanged(_hadFreeGame);
}

void CrashGameFreeGameModel::OnInitData(const std::shared_ptr<api::init::IInitData>&) {
  _areItemsKnown = true;
  _isCollected = false;
  // Bonus data that came before this was ignored because the items weren't known, so the check is
  // made up for now.
  CheckAvailability();
}

void CrashGameFreeGameModel::Reset() {
  _areItemsKnown = false;
  _isCollected = false;
  _state = CollectionState::None;
  _coolingDown = nullptr;
  // Otherwise the alarm of the old session could still go off and refresh the bonuses.
  _time.RemoveAlarm({this, &CrashGameFreeGameModel::OnCoolDownEnded});
  // A fresh source is in place before the old one is cancelled, so work started from now on gets a
  // token that isn't cancelled.
  std::exchange(_untilReset, {}).Cancel();
}

std::shared_ptr<const api::shared::IAllocatedItem> CrashGameFreeGameModel::FreeGame() const {
  const auto& items = _items.AllocatedItems();
  const auto found = std::ranges::find_if(items, [](const auto& each) {
    return each->GetItemType() == AllocatedItemType::FreeSpins && each->GetInternalName() == kFreeGame;
  });
  return found == items.end() ? nullptr : *found;
}

std::int64_t CrashGameFreeGameModel::MinBetCovered() const {
  const auto freeGame = FreeGame();
  if (!freeGame || !_bets) return 0;
  const auto& bets = _bets->AllBets();
  const int index = freeGame->GetMaxBetIndex();
  // With bets of 100, 200 and 500, index 1 gives 200. An index outside the list, such as -1 or 3,
  // gives the lowest bet.
  return index >= 0 && index < std::ssize(bets) ? bets[index] : _bets->MinBet();
}

void CrashGameFreeGameModel::ConsumeFreeGame() {
  // Cleared before the item goes: if the removal raises OnItemsUpdated, the flag already matches
  // and no event follows.
  _hadFreeGame = false;  // the game's screen knows it already
  _isCollected = false;
  _items.RemoveAllItems(AllocatedItemType::FreeSpins, kFreeGame);
}

std::shared_ptr<IPeriodicBonus> CrashGameFreeGameModel::Bonus() const {
  // Null if there is no such bonus or it is of another type, so callers check it.
  return std::dynamic_pointer_cast<IPeriodicBonus>(_bonuses.GetBonus(bonuses::BonusType::PeriodicBonus, kFreeGame));
}

bool CrashGameFreeGameModel::CanCollectFreeGame() const {
  const auto bonus = Bonus();
  // An empty TimeLeft doesn't equal 0, so a bonus that states no time is not collected, although
  // CheckAvailability counts it as ready.
  return _state == CollectionState::ReadyForCollection && !HasFreeGame() && bonus && !bonus->Collected &&
         bonus->TimeLeft == 0;
}

void CrashGameFreeGameModel::CheckAvailability() {
  const auto bonus = Bonus();
  // A collection under way decides the next state itself. Letting new data in here could start a
  // second one beside it.
  if (!_areItemsKnown || _state == CollectionState::InProgress || !bonus || bonus->Collected) return;
  const int secondsLeft = bonus->TimeLeft.value_or(0);
  if (secondsLeft > 0) {
    _state = CollectionState::InCoolDown;
    _isCollected = false;
    // When only another bonus has changed, this one's time goes on.
    if (std::exchange(_coolingDown, bonus) == bonus) return;
    const Action coolDownEnded(this, &CrashGameFreeGameModel::OnCoolDownEnded);
    // The old alarm goes first, so at most one is pending. If a new bonus object arrives with 300
    // seconds left, only the alarm in 300 seconds remains.
    _time.RemoveAlarm(coolDownEnded);
    _time.AddAlarm(TimeSpan::FromSeconds(secondsLeft), coolDownEnded);
  } else if (secondsLeft == 0 && !_isCollected) {
    _state = CollectionState::ReadyForCollection;
    Spawn(CollectFreeGameBonusIfAvailable(_untilReset.Token()));
  }
}

void CrashGameFreeGameModel::OnCoolDownEnded() {
  // Forgotten so that the next wait sets an alarm even if it comes with the same bonus object.
  _coolingDown = nullptr;
  _state = CollectionState::ReadyForCollection;
  Spawn(RefreshBonuses(_untilReset.Token()));
}

Task<> CrashGameFreeGameModel::CollectFreeGameBonusIfAvailable(CancellationToken token) {
  try {
    co_await Collect(std::move(token));
  } catch (...) {
    OnFailed(kClaimError, std::current_exception());
  }
}

Task<> CrashGameFreeGameModel::Collect(CancellationToken token) {
  if (!CanCollectFreeGame()) co_return;
  // Set before the first wait, since CheckAvailability may run while the backend is still
  // answering.
  _state = CollectionState::InProgress;
  co_await _bonuses.CollectBonus<IPeriodicBonus>(kFreeGame, token);
  _state = CollectionState::InCoolDown;
  // Until the refresh brings the next wait, the bonus may still show 0 seconds left. This flag
  // keeps CheckAvailability from collecting it again.
  _isCollected = true;
  // Both refreshes run on their own: the caller doesn't wait for them, and one can fail without
  // stopping the other.
  Spawn(RefreshItems(token));
  Spawn(RefreshBonuses(token));
}

Task<> CrashGameFreeGameModel::RefreshBonuses(CancellationToken token) {
  try {
    co_await _bonuses.RefreshBonuses(std::move(token));
    FreeGameAvailabilityChanged(HasFreeGame());
  } catch (...) {
    OnFailed(kRefreshError, std::current_exception());
  }
}

Task<> CrashGameFreeGameModel::RefreshItems(CancellationToken token) {
  try {
    co_await ToTask(_items.UpdateAllocatedItems(), std::move(token));
    FreeGameAvailabilityChanged(HasFreeGame());
  } catch (...) {
    OnFailed(kItemError, std::current_exception());
  }
}

// The player did not ask for any of this, so he sees no error.
void CrashGameFreeGameModel::OnFailed(const errors::CataloguedError& error, std::exception_ptr failure) {
  // Not a final state: CheckAvailability holds back only during a collection, so later bonus data
  // can set a wait or, if nothing was collected, try again.
  _state = CollectionState::Error;
  _errors.ReportNewRelicHandledException(error().CloneWithException(std::move(failure)), errors::ErrorSeverity::Silent);
}

}  // namespace qs::crash
