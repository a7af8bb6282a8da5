/*
 * Links the orientation popup to the view model that arrives as its payload. SetPayload stores the
 * model, Initialize subscribes to the view, and the click handlers then act on the stored model.
 */
#pragma once

#include <utility>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/orientation_change_view_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/ui/orientation_change_popup_view.h"

namespace qs::views {

class OrientationChangePopupPresenter final : public BaseClosablePresenter<IOrientationChangePopup>,
                                              public IPayloadReceiver<OrientationChangeViewModel> {
 public:
  // Replaces the whole model. The handlers read it at the time of the click, so it has to be set
  // before the player can press a button.
  void SetPayload(OrientationChangeViewModel model) override { _popupViewModel = std::move(model); }
  void Initialize() override;

 private:
  void ProceedToLandscape();
  void CancelToLandscape();

  OrientationChangeViewModel _popupViewModel;
};

}  // namespace qs::views
