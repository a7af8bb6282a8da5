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

}  // namespace qs::charms
