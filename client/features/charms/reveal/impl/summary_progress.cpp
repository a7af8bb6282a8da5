#include "client/features/charms/reveal/impl/summary_progress.h"

#include <algorithm>

#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/fragment_data.h"
#include "engine/math.h"

namespace qs::charms {
namespace {

using Outcome = SummaryProgress::Outcome;

Outcome GetOutcome(const SummaryFragmentData& fragment, bool hasAllUses) {
  if (fragment.IsNewCharm()) return Outcome::Unlocked;
  if (hasAllUses) return Outcome::MaxUses;
  return fragment.NewUsesAmount != 0 ? Outcome::NewUses : Outcome::Progress;
}

int GetMax(const SummaryFragmentData& fragment) {
  if (fragment.IsNewCharm()) return fragment.OldMaxFragmentAmount;
  const CharmData& charm = *fragment.CharmData;
  return charm.IsMaxLevel() ? charm.FragmentsNeededPerUsePurchase() : charm.LevelMaxFragmentsAmount();
}

int GetDifference(const SummaryFragmentData& fragment, bool hasAllUses) {
  if (fragment.MaxUsesAddedFragments != 0) return fragment.MaxUsesAddedFragments;
  if (hasAllUses) return fragment.OldFragmentsAmount;
  const int gained = fragment.CharmData->FragmentsAmount() - fragment.OldFragmentsAmount;
  return fragment.HasNextLevel ? fragment.OldMaxFragmentAmount + gained : gained;
}

}  // namespace

SummaryProgress SummaryProgress::Of(const SummaryFragmentData& fragment) {
  SummaryProgress progress;
  progress.HasAllUses = fragment.CharmData->CurrentUses() == fragment.CharmData->MaxUses();
  progress.State = GetOutcome(fragment, progress.HasAllUses);
  progress.Max = GetMax(fragment);
  progress.Difference = GetDifference(fragment, progress.HasAllUses);
  progress.Start = fragment.OldFragmentsAmount;
  progress.End = std::min(progress.Max, progress.Start + progress.Difference);
  return progress;
}

float SummaryProgress::ShareOf(int amount) const {
  return Max > 0 ? static_cast<float>(amount) / static_cast<float>(Max) : 0;
}

float SummaryProgress::BarAt(float progress) const {
  return Lerp(ShareOf(Start), State == Outcome::Progress ? ShareOf(End) : 1, Clamp01(progress));
}

// The last number is shown as long as the others.
int SummaryProgress::CounterAt(float progress) const {
  return std::min(End, Start + static_cast<int>(Clamp01(progress) * static_cast<float>(End + 1 - Start)));
}

}  // namespace qs::charms
