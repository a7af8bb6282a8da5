#pragma once

#include <memory>
#include <string>

#include "base/task.h"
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
  void Initialize() override { Spawn(OpenOffer()); }

 private:
  void OnTransitionInFinished() override { _hasOpened = true; }
  Task<> OpenOffer();
  Task<std::shared_ptr<Texture>> LoadLogo();  // null if that fails

  RollingOfferModel& _offer = Inject<RollingOfferModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::string _sourceLocation;
  bool _hasOpened = false;
};

}  // namespace qs::offers
