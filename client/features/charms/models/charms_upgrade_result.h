#pragma once

#include <optional>

#include "client/features/charms/models/fragment_data.h"

namespace qs::charms {

// What a summon or an upgrade has brought.
struct CharmsUpgradeResult {
  // Also notes in the fragments which charms are new, and in the summary what went to charms that had all their uses.
  static CharmsUpgradeResult Of(FragmentList fragments, SummaryFragmentList summary,
                                std::optional<int> tradeActionId = {});

  FragmentList FragmentsData;  // empty for an upgrade
  SummaryFragmentList SummaryFragmentsData;
  std::optional<int> TradeActionId;  // of a summon
};

}  // namespace qs::charms
