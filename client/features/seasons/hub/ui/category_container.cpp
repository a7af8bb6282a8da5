/*
 * Switches a tab button between its selected and unselected look, and shows the footer for a
 * limited time after selection.
 */
#include "client/features/seasons/hub/ui/category_container.h"

#include "engine/scene/game_object.h"

namespace qs::seasons {

void CategoryContainer::OnCreated() {
  TabButton->Clicked += {this, [this] { OnClicked(); }};
}

void CategoryContainer::SetSelected(bool isSelected) {
  if (IndicatorImage) IndicatorImage->SetEnabled(!isSelected);
  SelectedButton->SetActive(isSelected);
  UnselectedButton->SetActive(!isSelected);
  if (!Footer) return;
  if (!isSelected) return HideFooter();
  Footer->SetActive(true);
  // A selection while the timer runs leaves it alone, so the footer still goes 5 seconds after the
  // first one.
  if (!_footerTimer) _footerTimer = utils::SetTimeout(*this, {this, &CategoryContainer::HideFooter}, HideDelayTime);
}

void CategoryContainer::HideFooter() {
  // Clearing the field lets the next selection start a new timer.
  if (const auto timer = std::exchange(_footerTimer, nullptr)) timer->Destroy();
  Footer->SetActive(false);
}

void CategoryContainer::SetIndicator(bool isShown) {
  if (Indicator) Indicator->SetActive(isShown);
}

}  // namespace qs::seasons
