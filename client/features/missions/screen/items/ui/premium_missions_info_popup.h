#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

namespace qs::missions {

// Explains premium missions.
class PremiumMissionsInfoPopup final : public views::BaseClosableView {};

// The payload is called when the player presses the close button, which is the only way to close the popup.
class PremiumMissionsInfoPopupPresenter final : public views::BaseClosablePresenter<PremiumMissionsInfoPopup>,
                                                public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action onClosed) override { _onClosed = std::move(onClosed); }
  void Initialize() override {
    IgnoreBackButton = true;
    View().CloseClicked += {this, &PremiumMissionsInfoPopupPresenter::OnCloseClicked};
  }

 private:
  void OnCloseClicked() {
    _onClosed();
    CloseView();
  }

  Action _onClosed;
};

}  // namespace qs::missions
