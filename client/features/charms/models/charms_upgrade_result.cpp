/*
 * Matches the fragments of a summon with the summary by charm id and writes the findings into the
 * shared records themselves, so other holders of those records see them too.
 */
#include "client/features/charms/models/charms_upgrade_result.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

CharmsUpgradeResult CharmsUpgradeResult::Of(FragmentList fragments, SummaryFragmentList summary,
                                            std::optional<int> tradeActionId) {
  for (const auto& charm : summary) {
    const auto isOfCharm = [&](const auto& each) { return each->CharmData->Id() == charm->CharmData->Id(); };
    if (charm->IsNewCharm()) {
      // A summon may list a charm in several records. Only the first is marked, so the charm
      // counts as new once.
      const auto first = std::ranges::find_if(fragments, isOfCharm);
      if (first != fragments.end()) (*first)->IsNewCharm = true;
    }
    if (charm->CharmData->CurrentUses() == charm->CharmData->MaxUses()) {
      std::int64_t added = 0;
      for (const auto& each : fragments) {
        if (isOfCharm(each)) added += each->FragmentsAmount;
      }
      // The sum is 64-bit but the field is an int, so a larger sum is capped instead of wrapping.
      charm->MaxUsesAddedFragments = static_cast<int>(std::min<std::int64_t>(added, std::numeric_limits<int>::max()));
    }
  }
  return {std::move(fragments), std::move(summary), tradeActionId};
}

}  // namespace qs::charms
