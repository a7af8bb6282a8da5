#include "client/features/crm/popups/crm_with_image_presenter.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_interaction_utility.h"
#include "client/features/payments/product_types.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::crm {
namespace {

using Products = std::vector<std::shared_ptr<api::payments::IProduct>>;

void AddProducts(const std::shared_ptr<api::crm::ICrmTarget>& target, Products& products) {
  const auto seller = std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(target);
  if (!seller) return;
  for (const auto& each : seller->Catalogs) {
    if (each->Type == payments::CatalogType::Upsale || !each->Products) continue;
    products.insert(products.end(), each->Products->begin(), each->Products->end());
  }
}

Products ProductsOf(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  Products products;
  if (const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target)) {
    for (const auto& each : multiple->Targets) {
      if (std::dynamic_pointer_cast<api::crm::ICrmProductTarget>(each)) AddProducts(each, products);
    }
  } else {
    AddProducts(target, products);
  }
  return products;
}

bool HasOrb(const std::shared_ptr<api::payments::IProduct>& product) {
  return std::ranges::any_of(product->Awards,
                             [](const auto& each) { return each->Type == api::shared::AwardType::RewardPack; });
}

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
  Products products = ProductsOf(Crm()->Target());
  _sellsProducts = !products.empty();
  if (std::ranges::any_of(products, HasOrb)) _catalogProducts = std::move(products);
}

void BaseCrmPresenter::Initialize() {
  _analytics.LogCrmShown();
  _interactions.StartRecording(CrmInteractionUtility::CreateInteractionName("QS_Crm_Shown", *Crm()->Crm()));
  _showsCloseButton = HasCloseButton(*Crm());
  _popup->SetCloseButtonVisibility(_showsCloseButton);
  _popup->CloseClicked += {this, &BaseCrmPresenter::Dismiss};
  _popup->SetImage(Payload()->Texture());
}

void BaseCrmPresenter::Dispose() { _interactions.StopRecording(); }

void BaseCrmPresenter::OnBackButtonPressed() {
  if (_showsCloseButton) Dismiss();
}

void BaseCrmPresenter::Dismiss() {
  if (!CloseAlreadyRequested) ProceedDismiss();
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
