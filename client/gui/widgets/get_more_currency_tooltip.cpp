/*
 * Adds a button to the tooltip and listens to it only while enabled. A click hides the tooltip
 * before GetMoreClicked is raised.
 */
#include "client/gui/widgets/get_more_currency_tooltip.h"

template class qs::KnownComponent<qs::widgets::GetMoreCurrencyTooltip>;

namespace qs::widgets {

void GetMoreCurrencyTooltip::OnEnabled() {
  SimpleTooltip::OnEnabled();
  TooltipButton->Clicked += {this, &GetMoreCurrencyTooltip::OnClicked};
}

void GetMoreCurrencyTooltip::OnDisabled() {
  if (TooltipButton) {
    // Clear drops other listeners too, not just OnClicked.
    TooltipButton->Clicked.Clear();
    TooltipButton->OnClick.Clear();
  }
  SimpleTooltip::OnDisabled();
}

void GetMoreCurrencyTooltip::OnClicked() {
  HideTooltip();
  GetMoreClicked();
}

}  // namespace qs::widgets
