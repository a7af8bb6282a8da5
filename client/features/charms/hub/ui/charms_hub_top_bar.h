/*
 * Gives the hub its own top bar: the view adds nothing to the shared one, and the presenter
 * supplies just the reaction to the info button.
 */
#pragma once

#include "client/features/charms/parts/charms_top_bar_presenter.h"
#include "client/features/charms/parts/charms_top_bar_view.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::charms {

class CharmsHubTopBarView final : public CharmsTopBarView {};

class CharmsHubTopBarPresenter final : public CharmsTopBarPresenter<CharmsHubTopBarView> {
  void OnInfoButtonClicked() override;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::charms
