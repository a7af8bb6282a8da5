#pragma once

#include <string>
#include <variant>

#include "client/features/charms/models/charms_upgrade_result.h"

namespace qs::charms {

// Spends shards on the trade action, then shows what it has brought.
struct SummonToReveal {
  int TradeActionId = 0;
};

// Applies the fragments that wait, then shows the summary only.
struct WaitingFragmentsToReveal {};

// The payload of the screen that reveals fragments. A result is shown as it is.
struct FragmentRevealPayload {
  std::variant<WaitingFragmentsToReveal, SummonToReveal, CharmsUpgradeResult> ToReveal;
  std::string SourceLocation;  // where the player came from
};

}  // namespace qs::charms
