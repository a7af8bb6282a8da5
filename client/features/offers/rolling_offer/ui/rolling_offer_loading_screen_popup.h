#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs {
class Texture;
}
namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::offers {

class RollingOfferModel;

// Covers the screen while the offer's logo loads. The offer's screen then takes its place.
class RollingOfferLoadingScreenPopup final : public views::RootView {};

// The payload is the place from which the player came, for analytics.
class RollingOfferLoadingScreenPopupPresenter final : public views::BasePresenter<RollingOfferLoadingScreenPopup>,
                                                      public views::IPayloadReceiver<std::string> {
 public:
  void SetPayload(std::string sourceLocation) override { _sourceLocation = std::move(sourceLocation); }
  void Initialize() override;

 private:
  void OnTransitionInFinished() override;
  void OnLogoLoaded(std::shared_ptr<Texture> logo);
  void OnLogoFailed(std::exception_ptr failure);
  void OpenOffer();

  RollingOfferModel& _offer = Inject<RollingOfferModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::string _sourceLocation;
  std::optional<std::shared_ptr<Texture>> _logo;  // absent while it loads, null if that failed
  bool _hasOpened = false;
};

}  // namespace qs::offers
