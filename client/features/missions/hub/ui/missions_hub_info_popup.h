/*
 * Closes the popup when its view reports a click on the close button; the view itself adds nothing
 * to its base class.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::missions {

// Explains the missions hub.
class MissionsHubInfoPopupView final : public views::BaseClosableView {};

class MissionsHubInfoPopupPresenter final : public views::BaseClosablePresenter<MissionsHubInfoPopupView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &MissionsHubInfoPopupPresenter::CloseView}; }
};

}  // namespace qs::missions
