#include "client/features/offers/rolling_offer/ui/rolling_offer_loading_screen_popup.h"

#include "base/log/log.h"
#include "client/core/assets/texture_download_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

void RollingOfferLoadingScreenPopupPresenter::Initialize() {
  _textures.GetTexture(_offer.DynamicMarketingLogoUrl())
      ->Then({this, &RollingOfferLoadingScreenPopupPresenter::OnLogoLoaded})
      ->Fail({this, &RollingOfferLoadingScreenPopupPresenter::OnLogoFailed});
}

void RollingOfferLoadingScreenPopupPresenter::OnTransitionInFinished() {
  _hasOpened = true;
  OpenOffer();
}

void RollingOfferLoadingScreenPopupPresenter::OnLogoLoaded(std::shared_ptr<Texture> logo) {
  _logo = std::move(logo);
  OpenOffer();
}

void RollingOfferLoadingScreenPopupPresenter::OnLogoFailed(std::exception_ptr failure) {
  Log::Warn(this, "Rolling Offer: DynamicMarketingLogo Download failed with {0}", MessageOf(failure));
  OnLogoLoaded(nullptr);
}

// The logo can be there before this popup is. A layer cannot replace a view that it has not opened yet.
void RollingOfferLoadingScreenPopupPresenter::OpenOffer() {
  if (!_hasOpened || !_logo) return;
  _viewManager.OpenView(views::ViewDefinitions::RollingOfferHomeView,
                        {.Payload = views::Payload(RollingOfferHomeViewPayload{.SourceLocation = _sourceLocation,
                                                                               .DynamicMarketingLogo = *_logo})});
}

}  // namespace qs::offers
