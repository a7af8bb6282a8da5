/*
 * Counts a displayed balance towards a target over time and shows each step as text. IncrementTo
 * sets the start, target and duration, OnUpdate derives the displayed value from the time left,
 * and FinishAnimation lands exactly on the target. Changes to the displayed value end in
 * UpdateText, which passes the finished string to the subclass through SetFormattedText.
 */
#include "client/gui/widgets/base_incremental_currency_component.h"

#include <algorithm>
#include <cmath>

#include "base/number_format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/engine.h"

namespace qs::widgets {
namespace {

// The base is abstract and cannot be created itself. The constant exists only so that the call
// runs during static initialization; the comma expression turns it into a value.
[[maybe_unused]] const bool kHasStandIn =
    (ComponentType::UseStandIn<BaseIncrementalCurrencyComponent, IncrementalCurrencyComponent>(), true);

// Exact even if the difference does not fit in an int64_t.
std::uint64_t Distance(std::int64_t a, std::int64_t b) {
  // Both values become unsigned before the subtraction, because signed overflow is undefined while
  // unsigned arithmetic wraps. From -5 to 3 this gives 8.
  const auto [low, high] = std::minmax(a, b);
  return static_cast<std::uint64_t>(high) - static_cast<std::uint64_t>(low);
}

// Moves `from` towards `to` by a whole amount. Clamps to `to`, because a float is imprecise for large distances.
std::int64_t MoveOn(std::int64_t from, std::int64_t to, float by) {
  const float steps = std::abs(by);
  // Past this test the steps are below 2^64, so the conversion to an unsigned integer is defined.
  if (steps >= static_cast<float>(Distance(from, to))) return to;
  const auto start = static_cast<std::uint64_t>(from);
  const auto whole = static_cast<std::uint64_t>(steps);
  // The sign of `by` was dropped above; the direction comes from comparing the two balances.
  return static_cast<std::int64_t>(to > from ? start + whole : start - whole);
}

}  // namespace

void BaseIncrementalCurrencyComponent::Initialize(std::int64_t balance, std::string prefix, std::string suffix,
                                                  std::string format) {
  // Setting all three leaves a count in progress with no distance to cover, so it stays at this
  // balance until its time runs out.
  _finalBalance = _startBalance = _currentBalance = balance;
  _prefix = std::move(prefix);
  _suffix = std::move(suffix);
  _format = std::move(format);
  UpdateText();
}

void BaseIncrementalCurrencyComponent::InitializeWithFormat(std::int64_t balance) {
  Initialize(balance, "", "", utils::CurrencyFormatUtil::GetNumberFormat());
}

void BaseIncrementalCurrencyComponent::IncrementTo(std::int64_t balance) {
  _finalBalance = balance;
  if (!ShouldPlayDecrementAnimation && balance <= _currentBalance) {
    // Lets FinishAnimation raise AnimationFinished although no count was started. An unchanged
    // balance takes this path too.
    _isAnimationPlaying = true;
    FinishAnimation();
    return;
  }

  // A new target during a count continues from the displayed value, without a jump and without a
  // second AnimationStarted.
  _startBalance = _currentBalance;
  const auto distance = static_cast<float>(Distance(_currentBalance, balance));
  // With the default settings, 5 units take 0.5 seconds, and 10 or more take 1 second.
  _duration = std::min(IncrementTimePerUnit * distance, *IncrementTime);
  _timeLeft = _duration;
  if (!_isAnimationPlaying) {
    _isAnimationPlaying = true;
    AnimationStarted();
  }
  // A counter that is hidden all the same would go on from its old value when it is shown.
  if (!Owner().IsActiveInHierarchy()) FinishAnimation();
}

void BaseIncrementalCurrencyComponent::OnUpdate(float) {
  if (!_isAnimationPlaying) return;
  _timeLeft -= Engine::Current().Time().SmoothDelta;
  // A duration of zero, as for an unchanged balance, ends here before the division below.
  if (_timeLeft <= 0) return FinishAnimation();

  const auto distance = static_cast<float>(Distance(_startBalance, _finalBalance));
  const float way = _finalBalance < _startBalance ? -distance : distance;
  // From 100 to 200 with a quarter of the time left, this shows 175. Downwards, floor rounds away
  // from the start: halfway from 10 to 7, -1.5 becomes -2 and shows 8.
  _currentBalance = MoveOn(_startBalance, _finalBalance, std::floor((_duration - _timeLeft) * way / _duration));
  UpdateText();
}

void BaseIncrementalCurrencyComponent::FinishAnimation() {
  _timeLeft = 0;
  _currentBalance = _finalBalance;
  if (_isAnimationPlaying) {
    // Cleared before the event, so that a handler calling IncrementTo begins a new count with its
    // own AnimationStarted.
    _isAnimationPlaying = false;
    AnimationFinished();
  }
  UpdateText();
}

void BaseIncrementalCurrencyComponent::UpdateText() {
  SetFormattedText(_prefix + FormatNumber(_currentBalance, "N0") + _suffix);
}

void IncrementalCurrencyComponent::SetFormattedText(const std::string& text) { _text->SetText(text); }

void MultipleIncrementalCurrencyComponent::SetFormattedText(const std::string& text) {
  for (const auto& each : Texts) each->SetText(text);
}

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::MultipleIncrementalCurrencyComponent>;
