/*
 * Decides where each spin of the wheel lands and sees that a collected prize reaches the player.
 * The number of attempts is drawn once; spins before the last land on a respin segment, and the
 * last one collects the bonus from the model. The view plays out the result and reports back
 * through its award events, which open the win popup. _hasUnclaimedPrize marks a prize that is
 * collected but not yet passed on, so that Dispose() can settle it if the wheel goes away early.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_presenter.h"

#include <algorithm>
#include <utility>

#include "api/bonuses/records.h"
#include "api/games/records.h"
#include "api/shared/records.h"
#include "client/core/app/restart_manager.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/slots/games_storage.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::offers {

using api::shared::RewardType;
using views::ViewDefinitions;

namespace {

// With the jackpot at 0, these two lists cover the ten segments without overlap, so each segment
// gets one picture.
const std::vector<int> kReSpinIndexes{1, 3, 5, 7, 9};
const std::vector<int> kTokensIndexes{2, 4, 6, 8};

int AnyOf(const std::vector<int>& segments) {
  return segments[Platform::Get<IRandom>().Integer(0, static_cast<int>(segments.size()))];
}

std::shared_ptr<api::shared::IReward> FirstCoinsOf(const std::vector<std::shared_ptr<api::shared::IReward>>& rewards) {
  for (const auto& each : rewards) {
    if (each->Type == RewardType::Coins) return each;
  }
  return nullptr;
}

}  // namespace

void OutOfCoinsWheelPresenter::Initialize() {
  _targetAttempt = DrawNumberOfAttempts();
  View().RequestPrepareForSpin += {this, &OutOfCoinsWheelPresenter::OnSpinRequested};
  View().CloseClicked += {this, &OutOfCoinsWheelPresenter::CloseView};
  View().OnGameTokenAwarded += {this, &OutOfCoinsWheelPresenter::HandleOnGameTokenAwarded};
  View().OnCoinsAwarded += {this, &OutOfCoinsWheelPresenter::HandleOnCoinsAwarded};
  View().PlayAudioRequested += {this, &OutOfCoinsWheelPresenter::PlayAudio};
  View().ConfigureWheelSegmentsForAttempts({.JackpotReward = FirstCoinsOf(_outOfCoins.Rewards()),
                                            .ReSpinIndexes = kReSpinIndexes,
                                            .TokensIndexes = kTokensIndexes,
                                            .JackpotIndex = JackpotIndex});
}

// Another popup can replace the wheel while it turns.
void OutOfCoinsWheelPresenter::Dispose() { HandOver(); }

// Adds up the chances until the sum passes the drawn number. With chances of 60, 30 and 10 for 1,
// 2 and 3 attempts, a draw of 75 fails at 60 and passes at 90, which gives 2. If the chances run
// out first, the result is 1.
int OutOfCoinsWheelPresenter::DrawNumberOfAttempts() const {
  const float drawn = Platform::Get<IRandom>().Real(0, TopChanceLimit);
  int sum = 0;
  for (const auto& each : _outOfCoins.WheelAttempts()) {
    sum += each->Chance;
    // At least 1, since a target of 0 would make the first attempt count as past the target and
    // skip the collecting.
    if (drawn < static_cast<float>(sum)) return std::max(each->AttemptCount, 1);
  }
  return 1;
}

void OutOfCoinsWheelPresenter::OnSpinRequested(int attempt) { Spawn(Spin(attempt)); }

Task<> OutOfCoinsWheelPresenter::Spin(int attempt) {
  const CancellationToken closed = Token();
  // The wheel starts before the prize is known and turns until SetTargetAngle(), which hides the
  // wait for the backend.
  View().StartSpin(_targetAttempt);
  try {
    const int segment = co_await FindSegment(attempt, closed);
    if (!closed.IsCancelled()) View().SetTargetAngle(segment);
  } catch (...) {
    // With the popup closed there is no wheel left to rescue. While it is open, a failure leaves
    // the wheel without a target, so the report offers a restart.
    if (closed.IsCancelled()) co_return;
    _errorReporter.Report(errors::Error::InvalidBonus().CloneWithException(std::current_exception()),
                          _restartManager.RestartAction());
  }
}

// With a target of 2, attempt 1 gets a respin segment, attempt 2 collects the prize, and attempt 3
// is the extra spin of the game wheel.
Task<int> OutOfCoinsWheelPresenter::FindSegment(int attempt, CancellationToken closed) {
  if (attempt < _targetAttempt) co_return AnyOf(kReSpinIndexes);
  if (attempt > _targetAttempt) co_return GameTokenIndex;

  const auto prize = co_await _outOfCoins.CollectFreeSpinBonus();
  // Set before the check for a closed popup, because HandOver() does nothing without it.
  _hasUnclaimedPrize = true;
  if (prize->Type == RewardType::Coins) {
    _withheld = _wallets.Withhold(wallet::CurrencyType::Coins, rewards::RewardExtensions::GetAmount(prize));
  }
  if (closed.IsCancelled()) {
    HandOver();
    // Spin() ignores this segment once the popup is closed.
    co_return JackpotIndex;
  }
  const auto token = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(prize);
  if (token && token->Value) View().UpdateConfigs(GamesWith(token->Value->GetGameId()));
  // The view must know the type before it gets a target, because a wheel that stops without one
  // offers another spin.
  View().SetRewardType(prize->Type);
  co_return prize->Type == RewardType::Coins ? JackpotIndex : AnyOf(kTokensIndexes);
}

// Returns a few other games and then this one, or nothing if the game is unknown.
OutOfCoinsWheelView::GameList OutOfCoinsWheelPresenter::GamesWith(int gameId) const {
  const auto won = _games.GetGameDataByGameId(gameId);
  if (!won) return {};
  auto games = _games.Games();
  std::erase(games, won);
  Platform::Get<IRandom>().Shuffle(games);
  if (games.size() > WheelSegmentsCount) games.resize(WheelSegmentsCount);
  // Last on purpose: with nine other games before it, the won game has index 9, which is
  // GameTokenIndex. With fewer games the list is too short and the view leaves the segments
  // without names.
  games.push_back(won);
  return games;
}

// While the wheel plays out for another popup, the win popup would take that popup's place.
void OutOfCoinsWheelPresenter::HandleOnCoinsAwarded() {
  if (HasPlayerLeft()) return;
  // Keeps HandOver() in Dispose() from settling this prize too, as the win popup takes it from
  // here.
  _hasUnclaimedPrize = false;
  _withheld = nullptr;  // the win popup withholds the coins until the player claims them
  _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWin);
  CloseView();
}

void OutOfCoinsWheelPresenter::HandleOnGameTokenAwarded() {
  if (HasPlayerLeft()) return;
  // The free spin token is requested before the win popup opens.
  HandOver();
  _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWin);
}

void OutOfCoinsWheelPresenter::HandOver() {
  // The exchange lets only the first call through, so a prize settled here isn't settled again in
  // Dispose().
  if (!std::exchange(_hasUnclaimedPrize, false)) return;
  // Let go before the display balance is synchronised, so that the coins are no longer held back
  // from it.
  _withheld = nullptr;
  _wallets.SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
  _outOfCoins.CreateFreeSpinToken();
}

void OutOfCoinsWheelPresenter::PlayAudio(std::shared_ptr<audio::AudioConfig> sound) {
  if (sound && sound->AudioClip) _audio.Play(sound);
}

}  // namespace qs::offers
