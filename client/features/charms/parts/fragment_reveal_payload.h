#pragma once

#include <memory>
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
  // All copies share it. A layer's history can open the screen again with the same payload, which must not spend the
  // shards a second time.
  std::shared_ptr<bool> IsUsed = std::make_shared<bool>(false);
};

}  // namespace qs::charms
