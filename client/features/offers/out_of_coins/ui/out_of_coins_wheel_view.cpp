/*
 * Plays out the wheel's spins and chooses what follows each stop. The presenter starts a spin,
 * then sets the reward type, if a prize was collected, and the target segment; when the movement
 * view stops, a routine picks the next step from _rewardType and _attemptNumber. Coins end in a
 * burst, a won game leads to one more spin over game names, and no reward type means another try.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_view.h"

#include "base/log/log.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::offers {

using api::shared::RewardType;
using SegmentType = OutOfCoinsWheelSegmentType;

namespace {

// Only the call matters, which runs during static initialisation; the constant is just there to
// hold its result.
[[maybe_unused]] const bool kWheelIsComplete =
    AmendSkeleton<OutOfCoinsWheelView>("_segmentsViews", {.Count = OutOfCoinsWheelView::WheelTotalPositions});

}  // namespace

void OutOfCoinsWheelView::Initialize() {
  BaseClosableView::Initialize();
  SpinButton->Clicked += {this, &OutOfCoinsWheelView::ProcessSpin};
  Movement->OnPlayTickerSound += {this, &OutOfCoinsWheelView::PlayTickerSound};
}

void OutOfCoinsWheelView::StartSpin(int targetAttempt) {
  SetButtonsEnabled(false);
  // The attempt is captured by value, as the wheel stops long after StartSpin() has returned.
  const Action onStopped{this, [this, targetAttempt] { StartRoutine(HandleWheelStoppedSpinning(targetAttempt)); }};
  StartRoutine(Movement->ReduceWheelSpeed(InitialSpeedWheel, onStopped));
}

void OutOfCoinsWheelView::SetTargetAngle(int segment) {
  // Segment 7, for example, lies at 7 * 36 = 252 degrees.
  Movement->SetTargetAngle(static_cast<float>(segment) * OutOfCoinsWheelMovementView::SegmentDegrees);
}

void OutOfCoinsWheelView::ConfigureWheelSegmentsForAttempts(const OutOfCoinsWheelSegmentsConfig& config) {
  Segments[config.JackpotIndex]->ConfigureSegment(SegmentType::Jackpot);
  if (config.JackpotReward) Segments[config.JackpotIndex]->SetRewardValue(config.JackpotReward);
  for (const int each : config.ReSpinIndexes) Segments[each]->ConfigureSegment(SegmentType::Respin);
  for (const int each : config.TokensIndexes) Segments[each]->ConfigureSegment(SegmentType::Token);
}

Routine OutOfCoinsWheelView::HandleWheelStoppedSpinning(int targetAttempt) {
  co_yield Wait::ForSeconds(WaitTimeAfterSpin);
  // The presenter sets the type only on the attempt that collects the prize, so an empty one means
  // a respin segment.
  if (!_rewardType) {
    PrepareReSpin();
  } else if (_rewardType == RewardType::Coins && _attemptNumber == targetAttempt) {
    CoinBurst->SetActive(true);
    PlayAudioRequested(CoinBurstSound);
    co_yield Wait::ForSeconds(WaitTimeBeforeCollectCoins);
    OnCoinsAwarded();
  } else if (_rewardType == RewardType::AllocatedItem && _attemptNumber == targetAttempt) {
    // The prizes turn over first and the names come after a pause, so that the player sees the
    // wheel change.
    for (const auto& each : Segments) each->ConfigureSegment(SegmentType::None);
    co_yield Wait::ForSeconds(WaitTimeBeforeGamesSpin);
    ConfigureWheelSegmentsForGameToken();
    co_yield Wait::ForSeconds(WaitTimeBeforeGamesSpin);
    // Chosen before the number goes up, since it depends on whether the player won on the first
    // attempt.
    WheelAnimator->SetTrigger(_attemptNumber == 1 ? GoToPickGame : ReSpinToPickGame);
    // Moves the number past the target: with a target of 2 it becomes 3, the presenter answers
    // with GameTokenIndex, and the next stop reaches the branch that awards the token.
    ++_attemptNumber;
    ProcessSpin();
  } else if (_rewardType == RewardType::AllocatedItem) {
    TokenAwarded->SetActive(true);
    co_yield Wait::ForSeconds(WaitTimeBeforeCollectToken);
    OnGameTokenAwarded();
  } else {
    CloseButton->Owner().SetActive(true);  // the wheel has no picture for this prize, but the player must get out
  }
}

void OutOfCoinsWheelView::PrepareReSpin() {
  ++_attemptNumber;
  SetButtonsEnabled(true);
  WheelAnimator->SetTrigger(GoToRespin);
}

void OutOfCoinsWheelView::ConfigureWheelSegmentsForGameToken() {
  // Each segment needs its own game. Otherwise the segments stay blank, but the extra spin still
  // runs and the token is still awarded.
  if (_gameConfigs.empty() || _gameConfigs.size() != Segments.size()) {
    Log::Warn(this, "Not Enough Games to fill up the wheel");
    return;
  }
  for (std::size_t i = 0; i < Segments.size(); ++i) {
    Segments[i]->ConfigureSegment(SegmentType::Games);
    Segments[i]->SetGameName(*_gameConfigs[i]);
  }
}

// The button shines while it is interactable.
void OutOfCoinsWheelView::SetButtonsEnabled(bool enabled) {
  SpinButton->SetInteractable(enabled);
  // Hidden during a spin, so the player can't close the wheel with it before the result shows.
  CloseButton->Owner().SetActive(enabled);
}

}  // namespace qs::offers
