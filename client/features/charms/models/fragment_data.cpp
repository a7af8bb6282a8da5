/*
 * Takes a snapshot of a charm before an upgrade and later works out from it how many fragments the
 * charm has received.
 */
#include "client/features/charms/models/fragment_data.h"

#include <utility>

#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

std::shared_ptr<SummaryFragmentData> SummaryFragmentData::Of(std::shared_ptr<charms::CharmData> charm,
                                                             bool hasNextLevel) {
  auto summary = std::make_shared<SummaryFragmentData>();
  summary->OldFragmentsAmount = charm->FragmentsAmount();
  summary->OldMaxFragmentAmount = charm->LevelMaxFragmentsAmount();
  summary->HasNextLevel = hasNextLevel;
  summary->CharmPreUpdateLevel = charm->Level();
  summary->CharmData = std::move(charm);
  return summary;
}

int SummaryFragmentData::AddedFragments() const {
  if (MaxUsesAddedFragments != 0) return MaxUsesAddedFragments;
  int added = CharmData->FragmentsAmount() - OldFragmentsAmount;
  if (HasNextLevel) added += OldMaxFragmentAmount;
  // The old maximum already covers the first level gained, so this starts at the second. From
  // level 1 with 3 of 10 fragments to level 3 with 2, where level 3 requires 20: 2 - 3 + 10 + 20 =
  // 29.
  for (int level = CharmPreUpdateLevel + 2; level <= CharmData->Level(); ++level) {
    added += CharmData->RequiredFragments(level);
  }
  return added > 0 ? added : FragmentsTradedAmount;  // those were in the old amount already
}

}  // namespace qs::charms
