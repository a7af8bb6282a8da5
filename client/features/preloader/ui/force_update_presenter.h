#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "client/features/preloader/ui/force_update_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::utils {
class IUrlNavigationService;
}

namespace qs::preloader {

// Sends the player to the store. The popup never closes, because this version of the client cannot continue.
class ForceUpdatePresenter final : public views::BasePresenter<ForceUpdateView>,
                                   public views::IPayloadReceiver<std::shared_ptr<api::init::IVersionControl>> {
 public:
  void SetPayload(std::shared_ptr<api::init::IVersionControl> version) override;
  void Initialize() override;

 private:
  void OnExit();

  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  utils::IUrlNavigationService& _navigation = Inject<utils::IUrlNavigationService>();
  std::string _upgradeUrl;
};

}  // namespace qs::preloader
