/*
 * Turns the tiers of a jackpot game into the texts, loading indicators, logos and hot badges of a
 * bar. One of the two initialising methods fills the tickers and logos; UpdateTickers then sorts
 * the tiers afresh on each call and rewrites the values and the hot state, but not the logos. A
 * value ends in the ticker's Set, which chooses between text and loading indicator, and the font
 * is fitted again from there or from the bar's RefreshVisuals.
 */
#include "client/features/lobby/tiles/jackpot_bar_view.h"

#include <algorithm>

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "engine/motion/animator.h"

namespace qs::lobby {
namespace {

using jackpots::IJackpotTier;

constexpr int kHotFormOffset = 3;
constexpr float kLeastResize = 0.00001f;

bool HasHigherTickerValue(const IJackpotTier& a, const IJackpotTier& b) { return a.TickerValue() > b.TickerValue(); }

// One value of zero is enough to fall back to the position, which can give a circle. With A at
// position 1 and value 5, B at 2 and 0, C at 3 and 9, A precedes B and B precedes C by position,
// yet C precedes A by value.
bool RanksHigher(const IJackpotTier& a, const IJackpotTier& b) {
  const bool bothHaveValues = a.CurrentValue() != 0 && b.CurrentValue() != 0;
  return bothHaveValues ? a.CurrentValue() > b.CurrentValue() : a.Position() < b.Position();
}

// An insertion sort, because RanksHigher is not transitive and std::sort would be undefined with it.
jackpots::JackpotTierList SortedTiers(const jackpots::IJackpotGame& game, decltype(RanksHigher)& isBefore) {
  jackpots::JackpotTierList tiers = game.GetTiers();
  for (std::size_t next = 1; next < tiers.size(); ++next) {
    // A tier moves forward until it meets one that it does not precede. Both comparisons are
    // strict, so equal tiers keep the order the game gave them.
    for (std::size_t i = next; i > 0 && isBefore(*tiers[i], *tiers[i - 1]); --i) std::swap(tiers[i], tiers[i - 1]);
  }
  return tiers;
}

}  // namespace

void JackpotTickerView::Initialize(std::int64_t balance) {
  if (!Loading) Log::Warn(this, "Warning: No loading image for : {0}", Name());
  Set(balance);
}

void JackpotTickerView::Set(std::int64_t balance) {
  if (Loading) Loading->SetActive(balance <= 0);
  // N0 groups the thousands and drops decimals, so 1001 is shown as 1,001.
  if (balance > 0) SetFormattedText(FormatValue(balance).ToString("N0"));
}

void JackpotTickerView::SetFormattedText(const std::string& text) {
  for (const auto& each : Texts) {
    if (each->GetText() != text) each->SetText(text);
  }
  RefreshVisuals();
}

void JackpotTickerView::RefreshVisuals() {
  // A new entry has length 0 and an empty box, so a text with content is fitted on its first pass.
  _fitted.resize(Texts.size());
  for (std::size_t i = 0; i < Texts.size(); ++i) {
    Text& text = *Texts[i];
    const Fitted now{text.GetText().size(), text.Rect().Size()};
    // Compares lengths and not contents: 1,001 to 1,002 keeps the font size, while 999 to 1,000
    // grows from 3 to 5 characters and is fitted again. The tolerance absorbs rounding in the box.
    if (now.Length == _fitted[i].Length && (now.Box - _fitted[i].Box).Length() < kLeastResize) continue;
    _fitted[i] = now;
    text.AutoSize = true;
    text.AutoSize = false;  // keeps the size that fits
  }
}

void JackpotBoltOn::SetHot(bool isHot) {
  _isHot = isHot;
  SetType();
}

void JackpotBoltOn::SetType() {
  // Multiplier is 1, so its hot form is 4 and the fourth container is shown. None is 0 and matches
  // no container while cold, but becomes 3, Hot, when hot.
  const int type = static_cast<int>(*BaseType) + (_isHot ? kHotFormOffset : 0);
  int typeOfContainer = 0;
  for (const auto& each : StateContainers) {
    ++typeOfContainer;
    // An empty entry is skipped after it has been counted, so the containers behind it keep their
    // types.
    if (each) each->SetActive(type == typeOfContainer);
  }
}

void JackpotBarView::InitialiseTickers(const jackpots::IJackpotGame& game) {
  const auto tiers = SortedTiers(game, RanksHigher);
  const std::size_t count = std::min(JackpotTickerViews.size(), tiers.size());
  if (count > 0) SetHotJackpot(*tiers.front());
  for (std::size_t slot = 0; slot < count; ++slot) {
    JackpotTickerViews[slot]->Initialize(tiers[slot]->TickerValue());
    SetTierTypeLogo(slot, tiers[slot]->Name());
  }
}

void JackpotBarView::InitialisePlaceholderTickers(std::span<const std::int64_t> values,
                                                  std::span<const std::string> types) {
  const std::size_t tickers = JackpotTickerViews.size();
  // With 4 tickers and 2 values, the values go to slots 2 and 3. With 2 tickers and 3 values, the
  // first value is dropped and the others go to slots 0 and 1.
  const std::size_t firstShown = values.size() - std::min(tickers, values.size());
  for (std::size_t i = firstShown; i < values.size(); ++i) {
    const std::size_t slot = tickers - (values.size() - i);
    JackpotTickerViews[slot]->Initialize(values[i]);
    // Types are matched by the index of the value, not by the slot, so a dropped value drops its
    // type too.
    if (i < types.size()) SetTierTypeLogo(slot, types[i]);
  }
}

void JackpotBarView::UpdateTickers(const jackpots::IJackpotGame* game) {
  if (!game || !Owner().IsActiveInHierarchy()) return;
  const auto tiers = SortedTiers(*game, HasHigherTickerValue);
  const std::size_t count = std::min(JackpotTickerViews.size(), tiers.size());
  if (count > 0) SetHotJackpot(*tiers.front());
  for (std::size_t slot = 0; slot < count; ++slot) JackpotTickerViews[slot]->Set(tiers[slot]->TickerValue());
}

void JackpotBarView::RefreshVisuals() {
  for (const auto& each : JackpotTickerViews) each->RefreshVisuals();
}

void JackpotBarView::PlayExpansionAnimation() {
  if (auto* animator = Owner().Get<Animator>()) animator->SetTrigger("Expand");
}

void JackpotBarView::PlayMinimizeAnimation() {
  if (auto* animator = Owner().Get<Animator>()) animator->SetTrigger("Minimize");
}

void JackpotBarView::SetTierTypeLogo(std::size_t slot, const std::string& tierName) {
  if (slot >= TierViews.size() || !TierViews[slot].TierTypeConfiguration) return;
  const auto sprite = TierViews[slot].TierTypeConfiguration->GetSpriteForTierType(tierName);
  for (const auto& logo : TierViews[slot].Logos) {
    logo->SetSprite(sprite);
    // Must follow SetSprite, because the native size is that of the current sprite.
    logo->SetNativeSize();
  }
}

// The jackpots model reports only percentage thresholds, so its tiers never make a bolt-on hot.
void JackpotBarView::SetHotJackpot(const IJackpotTier& topTier) {
  const auto& threshold = topTier.CurrentNotificationThreshold();
  // Without an amount threshold the bolt-ons keep their last state instead of turning cold.
  if (!threshold || threshold->Type != jackpots::NotificationThresholdType::Amount) return;
  // The value must exceed the threshold: at a threshold of 500, 501 is hot and 500 is not.
  for (const auto& each : JackpotBoltOns) each->SetHot(threshold->Value < topTier.TickerValue());
}

}  // namespace qs::lobby
