#pragma once

#include <string>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class ZarnelWheelModel;

// Tells the player that a spin was paid for before the client was closed.
class ZarnelWheelPaymentResumptionPopupView final : public views::RootView {
 public:
  Ref<Button> ProceedButton{"_proceedButton"};
};

// The payload is the subtype of the wheel's bonus.
class ZarnelWheelPaymentResumptionPopupPresenter final
    : public views::BasePresenter<ZarnelWheelPaymentResumptionPopupView>,
      public views::IPayloadReceiver<std::string> {
 public:
  void SetPayload(std::string bonusSubType) override { _bonusSubType = std::move(bonusSubType); }
  void Initialize() override;

 private:
  void OnProceedButtonClicked();

  ZarnelWheelModel& _wheel = Inject<ZarnelWheelModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::string _bonusSubType;
};

}  // namespace qs::zarnel
