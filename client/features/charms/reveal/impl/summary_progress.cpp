/*
 * Works out how a summary card animates one charm's fragments. Of gathers the numbers from the
 * charm and the fragment data. BarAt and CounterAt then read Start, End and Max during the
 * animation, while ResultingBar reads what is left after it.
 */
#include "client/features/charms/reveal/impl/summary_progress.h"

#include <algorithm>

#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/fragment_data.h"
#include "engine/math.h"

namespace qs::charms {
namespace {

using Outcome = SummaryProgress::Outcome;

Outcome GetOutcome(const SummaryFragmentData& fragment, bool hasAllUses) {
  // Checked first, so a new charm counts as unlocked even if it has all its uses.
  if (fragment.IsNewCharm()) return Outcome::Unlocked;
  if (hasAllUses) return Outcome::MaxUses;
  return fragment.NewUsesAmount != 0 ? Outcome::NewUses : Outcome::Progress;
}

float ShareOf(int amount, int max) {
  // A max of zero or less gives an empty bar instead of a division by zero.
  return max > 0 ? std::min(1.0f, static_cast<float>(amount) / static_cast<float>(max)) : 0;
}

}  // namespace

SummaryProgress SummaryProgress::Of(const SummaryFragmentData& fragment) {
  const CharmData& charm = *fragment.CharmData;
  SummaryProgress progress;
  progress.HasAllUses = charm.CurrentUses() == charm.MaxUses();
  progress.State = GetOutcome(fragment, progress.HasAllUses);
  progress.Difference = fragment.AddedFragments();
  progress.Result = std::max(0, charm.FragmentsAmount() - fragment.FragmentsTradedAmount);
  progress.ResultMax = charm.FragmentsNeeded();
  progress.FillsLevel = fragment.HasNextLevel;
  if (progress.FillsLevel) {
    progress.Start = fragment.OldFragmentsAmount;
    progress.End = progress.Max = fragment.OldMaxFragmentAmount;
  } else {
    // With 4 fragments now, 3 of them added and none traded, the bar runs from 1 to 4; new uses
    // make it run on to Max.
    progress.Start = std::max(0, charm.FragmentsAmount() - progress.Difference);
    progress.Max = progress.ResultMax;
    progress.End = progress.State == Outcome::NewUses ? progress.Max : progress.Result;
  }
  return progress;
}

float SummaryProgress::BarAt(float progress) const {
  const bool isFilled = FillsLevel || State != Outcome::Progress;
  return Lerp(ShareOf(Start, Max), isFilled ? 1 : ShareOf(End, Max), Clamp01(progress));
}

float SummaryProgress::ResultingBar() const { return HasAllUses ? 1 : ShareOf(Result, ResultMax); }

// The last number is shown as long as the others.
int SummaryProgress::CounterAt(float progress) const {
  // From 2 to 5 the factor is 4, so each number gets a quarter of the time: 0.5 gives 4, 0.75
  // gives 5, and 1 gives 6, which min brings back to 5.
  return std::min(End, Start + static_cast<int>(Clamp01(progress) * static_cast<float>(End + 1 - Start)));
}

}  // namespace qs::charms
