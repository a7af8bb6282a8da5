/*
 * Forwards the bar's button clicks as events and creates the orbs widget in the design asked for.
 */
#include "client/features/starscapes/shop/starscapes_top_bar_widget_view.h"

namespace qs::starscapes {

void StarscapesTopBarWidgetView::Initialize() {
  // Reads the page at the time of the click, so a later change of it takes effect.
  _infoButton->Clicked += {this, [this] { InfoButtonClicked(_infoPage); }};
  _buyCoinsButton->Clicked += {this, [this] { BuyCoinsClicked(); }};
  _buyGemsButton->Clicked += {this, [this] { BuyGemsClicked(); }};
}

void StarscapesTopBarWidgetView::SetupUncollectedOrbsWidget(bool isNew) {
  _orbs = &_orbsWidgetProvider->GetWidgetTemplate(isNew).Create(_uncollectedOrbsWidgetContainer.Get());
  AddSubView(*_orbs);
}

void StarscapesTopBarWidgetView::SetButtonsInteractableStatus(bool isInteractable) {
  for (const auto* each : {&_buyCoinsButton, &_buyGemsButton, &_infoButton}) (*each)->Interactable = isInteractable;
  // Null until SetupUncollectedOrbsWidget has run.
  if (_orbs) _orbs->SetButtonEnabled(isInteractable);
}

}  // namespace qs::starscapes
