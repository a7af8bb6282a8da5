#include "client/features/offers/rolling_offer/ui/rolling_offer_loading_screen_popup.h"

#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/assets/texture_download_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::offers {

Task<> RollingOfferLoadingScreenPopupPresenter::OpenOffer() {
  const auto logo = co_await LoadLogo();
  // The logo can be there before this popup is, and a layer cannot replace a view that it has not opened yet.
  co_await WaitUntil([this] { return _hasOpened; }, Token());
  _viewManager.OpenView(views::ViewDefinitions::RollingOfferHomeView,
                        {.Payload = views::Payload(RollingOfferHomeViewPayload{.SourceLocation = _sourceLocation,
                                                                               .DynamicMarketingLogo = logo})});
}

Task<std::shared_ptr<Texture>> RollingOfferLoadingScreenPopupPresenter::LoadLogo() {
  try {
    co_return co_await ToTask(_textures.GetTexture(_offer.DynamicMarketingLogoUrl()), Token());
  } catch (const Exception& failure) {
    if (IsCancellation(std::current_exception())) throw;  // the popup has closed
    Log::Warn(this, "Rolling Offer: DynamicMarketingLogo Download failed with {0}", failure.Message());
  }
  co_return nullptr;
}

}  // namespace qs::offers
