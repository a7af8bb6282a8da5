/*
 * Adapts the offer buttons to a slot game: they are disabled during play, follow the orientation
 * and ask before leaving a portrait game. The direct-offer presenter keeps the base class's
 * handling of offers and replaces only the reaction to clicks.
 */
#include "client/features/lobby/offers/ui/in_slot_presenters.h"

#include "client/features/crm/crm_item_extensions.h"
#include "client/features/lobby/offers/crm_in_slot_model.h"
#include "client/features/lobby/offers/ui/in_slot_views.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/orientation_change_view_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

void CrmInSlotPresenter::Initialize() {
  // Checked once, here; later only play start and end change the view through this presenter.
  if (_crmInSlotModel.IsCrmInSlotAvailable()) {
    View().Show();
  } else {
    View().Hide();
  }
  _unifiedPlayer.PlayStarted += {&View(), &CrmInSlotView::Disable};
  _unifiedPlayer.PlayEnded += {&View(), &CrmInSlotView::Enable};
}

void CrmDirectOfferButtonInSlotPresenter::Initialize() {
  CrmDirectOfferButtonPresenter::Initialize();
  if (!_orientationManager.IsInPortraitGame()) return;
  _orientationManager.OrientationChanged += {this, &CrmDirectOfferButtonInSlotPresenter::OnOrientationChanged};
}

void CrmDirectOfferButtonInSlotPresenter::OnOrientationChanged(bool isPortrait) {
  // Views that do not implement the portrait interface are skipped.
  if (auto* view = dynamic_cast<ICrmInPortraitSlotButton*>(&View())) view->OrientationChanged(isPortrait);
}

void CrmDirectOfferButtonInSlotPresenter::OnOfferButtonClicked() {
  using enum api::crm::CrmUiElementType;
  if (!CurrentCrmDirectOfferData) return;
  const auto type = crm::CrmItemExtensions::GetUiElementType(*CurrentCrmDirectOfferData->CrmItem);
  // Within a slot only these two kinds react to a click.
  if (type != SpecialWheel && type != RollingOffer) return;
  if (!_orientationManager.IsInPortraitGame()) return OpenCurrentOffer();

  // The offer may run out while the popup is open, so OpenCurrentOffer looks it up again on
  // confirmation and does nothing if it is gone.
  const views::OrientationChangeViewModel prompt{.ProceedAction = {this, [this] { OpenCurrentOffer(); }}};
  _viewManager.OpenView(views::ViewDefinitions::OrientationChangeConfirmationPopup,
                        {.Payload = views::Payload(prompt)});
}

}  // namespace qs::lobby
