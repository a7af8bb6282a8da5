/*
 * Drives three small displays of the event: the time left, the number of hammers, and the goal for
 * winning more. The timer turns the seconds it is told into an end time and counts down to that on
 * each update. The hammer count runs through a tween that feeds Show, while the goal view just
 * writes what it is given.
 */
#include "client/features/minigames/whack_a_mole/ui/event_counters.h"

#include <algorithm>
#include <cmath>

#include "client/features/liveops/runtime/event_texts.h"
#include "client/features/minigames/same_end.h"
#include "client/features/minigames/whack_a_mole/amount_text.h"
#include "engine/motion/value_tween.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void EventTimerView::SetTimeRemaining(std::int64_t seconds) {
  const DateTime now = DateTime::UtcNow();
  const auto told = static_cast<double>(seconds);
  // The old end stays when IsSameEnd accepts the new value, so a repeated message does not shift
  // the countdown.
  if (!minigames::IsSameEnd((_end - now).TotalSeconds(), told)) _end = now + TimeSpan::FromSeconds(told);
  _isRunning = seconds > 0;
  Tick();
}

void EventTimerView::Tick() {
  if (!_isRunning) return;
  _remaining = std::max(_end - DateTime::UtcNow(), TimeSpan());
  // Cleared before the label is written, so the tick that reaches zero still shows it and later
  // ticks return early.
  _isRunning = _remaining > TimeSpan();
  Label->SetText(CountdownText(_remaining));
}

void HammerCountView::SetAmount(int amount, int maxAmount, bool updateImmediately) {
  _maxAmount = maxAmount;
  // The running count must stop first, or it would go on writing its own numbers. Show keeps
  // _amount at the number on screen, so a new count starts from there.
  _counting.Kill();
  if (updateImmediately || amount == _amount) return Show(amount);
  const auto show = [this](float shown) { Show(static_cast<int>(shown)); };
  _counting = TweenValue(static_cast<float>(_amount), static_cast<float>(amount), TickDuration, {this, show})
                  .SetEase(Easing::Linear);
}

void HammerCountView::Show(int amount) {
  _amount = amount;
  Label->SetText(AmountText(amount) + "/" + AmountText(_maxAmount));
}

void HammerGoalView::SetGoal(const MissionGoal& goal) {
  Message->SetText(goal.ReachedHammersLimit ? *LimitReachedMessage : goal.Description);
  MinBetPanel->SetActive(goal.MinBet > 0);
  if (goal.MinBet > 0) MinBet->SetText(liveops::StyledAmountText(goal.MinBet));
}

void HammerGoalView::SetProgress(std::int64_t max, std::int64_t current) {
  const double share = max > 0 ? static_cast<double>(current) / static_cast<double>(max) : 0;
  Progress->SetRange(0, 100);
  // Rounding down keeps an unfinished goal below full: 199 of 200 is 99.5 percent and shows as 99.
  Progress->SetValue(static_cast<float>(std::floor(share * 100)));
}

}  // namespace qs::whack_a_mole
