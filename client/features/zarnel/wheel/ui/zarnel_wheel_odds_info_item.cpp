/*
 * Writes one prize and its chance into a pair of neighbouring cells in a row of the odds table.
 * The type of the prize selects the pair, and both public setters end in SetPair, which formats
 * the chance.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_odds_info_item.h"

#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/percentage_utils.h"
#include "client/gui/widgets/timer_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::zarnel {

using rewards::RewardType;

namespace {

// The columns in their order on the popup.
constexpr RewardType kColumns[] = {RewardType::Coins, RewardType::Gems, RewardType::AllocatedItem,
                                   RewardType::RewardPack, RewardType::CollectablesBox};

// Five columns with two cells each make ten cells for a row.
[[maybe_unused]] const bool kRowIsComplete =
    AmendSkeleton<ZarnelWheelOddsInfoItem>("_cells", {.Count = 2 * static_cast<int>(std::size(kColumns))});

// Other types share the first column.
std::size_t ColumnOf(RewardType type) {
  const auto found = std::ranges::find(kColumns, type);
  return found == std::end(kColumns) ? 0 : static_cast<std::size_t>(found - kColumns);
}

}  // namespace

void ZarnelWheelOddsInfoItem::SetOdds(RewardType type, std::int64_t value, float chance) {
  std::string prize;
  if (type == RewardType::AllocatedItem) {
    // For a boost the value is a duration: 3600 is shown as 01:00:00, whereas 20000 coins become
    // 20K.
    widgets::TimerExtensions::SetFormattedTimer(prize, TimeSpan::FromSeconds(static_cast<double>(value)), *TimerFormat);
  } else {
    prize = utils::CurrencyFormatUtil::FormatWithShrunkValues(value);
  }
  SetPair(ColumnOf(type), prize, chance);
}

void ZarnelWheelOddsInfoItem::SetRewardPackOdds(const std::string& name, float chance) {
  SetPair(ColumnOf(RewardType::RewardPack), name, chance);
}

void ZarnelWheelOddsInfoItem::SetPair(std::size_t column, const std::string& prize, float chance) {
  // Packs are column 3, so their name goes into cell 6 and their chance into cell 7.
  const std::size_t first = 2 * column;
  if (first + 1 >= Cells.size()) return;
  Cells[first]->SetText(prize);
  Cells[first + 1]->SetText(utils::RewardOddsPercentageUtil::Format(chance));
}

}  // namespace qs::zarnel
