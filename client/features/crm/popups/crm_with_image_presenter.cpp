#include "client/features/crm/popups/crm_with_image_presenter.h"

#include <utility>

#include "api/crm/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_interaction_utility.h"
#include "client/features/crm/crm_targets_extension.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::crm {
namespace {

// Only an offer that is a picture says whether the player can dismiss it without a click.
bool HasCloseButton(const ICrmItem& crm) {
  const auto picture = std::dynamic_pointer_cast<api::crm::ICrmImagePopupDeliveryMethod>(crm.DeliveryMethod());
  return !picture || picture->ShowCloseButton;
}

}  // namespace

BaseCrmPresenter::BaseCrmPresenter()
    : _popup(&dynamic_cast<CrmWithImageView&>(views::detail::ViewUnderPresentation())) {}

void BaseCrmPresenter::SetPayload(std::shared_ptr<ICrmPayload> payload) {
  _payload = std::move(payload);
  _sellsProducts = !CrmTargetsExtension::GetProductsOnSale(Crm()->Target()).empty();
  _catalogProducts = CrmTargetsExtension::GetCatalogProducts(Crm()->Target());
}

void BaseCrmPresenter::Initialize() {
  _analytics.LogCrmShown();
  _interactions.StartRecording(CrmInteractionUtility::CreateInteractionName("QS_Crm_Shown", *Crm()->Crm()));
  _showsCloseButton = HasCloseButton(*Crm());
  _popup->SetCloseButtonVisibility(_showsCloseButton);
  _popup->CloseClicked += {this, &BaseCrmPresenter::ProceedDismiss};
  _popup->SetImage(Payload()->Texture());
}

void BaseCrmPresenter::Dispose() { _interactions.StopRecording(); }

void BaseCrmPresenter::OnBackButtonPressed() {
  if (_showsCloseButton) ProceedDismiss();
}

void BaseCrmPresenter::ProceedDismiss() {
  _payload->CloseCrm();
  CloseSilently();
}

// The layer's method also ends the landscape orientation that the popup may have inherited from a screen below it.
void BaseCrmPresenter::CloseSilently() {
  if (_popup) _viewManager.CloseViewOnLayerWithoutOrientationChange(_popup->ViewDef()->LayerId);
}

}  // namespace qs::crm
