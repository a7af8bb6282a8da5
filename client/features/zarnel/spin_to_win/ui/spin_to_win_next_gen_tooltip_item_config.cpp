#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tooltip_item_config.h"

#include <algorithm>

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_currency_tooltip_item.h"

namespace qs::zarnel {

const TemplateRef<SpinToWinNextGenTooltipBaseItem>* SpinToWinNextGenTooltipItemConfig::GetTooltipItem(
    const std::string& eventSubtype) const {
  const auto found = std::ranges::find_if(
      TooltipItems, [&](const auto& each) { return *each.Original().TooltipType == eventSubtype; });
  return found == TooltipItems.end() ? nullptr : &*found;
}

namespace {
// The comma expression runs the call while this constant is initialised.
const bool kTooltipItemStandsIn =
    (ComponentType::UseStandIn<SpinToWinNextGenTooltipBaseItem, SpinToWinCurrencyTooltipItem>(), true);
}  // namespace

}  // namespace qs::zarnel
