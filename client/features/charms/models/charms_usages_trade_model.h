#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::charms {

class CharmsUsagesTradeActionsService;

// Uses that the backend has granted for fragments.
struct CharmUsageTradeResult {
  int CharmId = 0;
  int AdditionalUses = 0;
  int TradeCost = 0;  // in fragments
};

// Sells uses of charms at their maximum level for their fragments.
class CharmsUsagesTradeModel final : public Model {
 public:
  void Reset() override { _trades.clear(); }

  // Loads the offers. If that fails, the previous ones stay.
  Task<> Refresh();
  // The fragments that one purchase costs. 0 if it is not on offer.
  int GetCostForCharmFragmentTrade(const std::string& fragmentId) const;
  // Takes one fragment id for each purchase. Throws before it buys anything if one of them is not on offer.
  Task<std::vector<CharmUsageTradeResult>> TradeFragmentsForUses(std::vector<std::string> fragmentIds);

 private:
  struct UsageTradeData {
    int TradeId = 0;
    int Cost = 0;
    std::string FragmentId;
  };

  const UsageTradeData* Find(const std::string& fragmentId) const;

  CharmsUsagesTradeActionsService& _service = Inject<CharmsUsagesTradeActionsService>();
  std::vector<UsageTradeData> _trades;
};

}  // namespace qs::charms
