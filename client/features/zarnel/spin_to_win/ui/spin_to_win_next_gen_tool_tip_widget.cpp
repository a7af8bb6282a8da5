/*
 * Builds one item for each tooltip setting that has a template, and passes bet changes on to all
 * of them. The items share one parent that is shown and hidden as a whole.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tool_tip_widget.h"

#include "api/event_settings_tooltip/records.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {

void SpinToWinNextGenToolTipWidget::ConfigureTooltips(const ISpinToWinNextGenModel::Tooltips& tooltips,
                                                      std::int64_t bet, const std::vector<std::int64_t>& allBets) {
  for (const auto& each : tooltips) {
    const auto* original = TooltipConfig->GetTooltipItem(each->EventSubtype);
    if (!original) continue;
    auto& item = original->Create(ItemContainer.Get());
    // Items are only added here, so a second configuration would join the first.
    _items.push_back(&item);
    item.ConfigureTooltip(*each, bet, allBets);
  }
  if (!_items.empty()) Show();
}

void SpinToWinNextGenToolTipWidget::ShowToolTip(std::int64_t bet) {
  Show();
  for (const auto& each : _items) each->UpdateBet(bet);
}

void SpinToWinNextGenToolTipWidget::HideToolTip() { Tooltip->SetActive(false); }

void SpinToWinNextGenToolTipWidget::Show() {
  Tooltip->SetActive(true);
  // Each showing starts the timeout, also when the tooltip is already visible.
  AutoHide->StartTimeout();
}

}  // namespace qs::zarnel
