#pragma once

#include "client/features/charms/parts/impl/load_and_open_charms_command.h"
#include "client/gui/views/base_loading_screen_view.h"
#include "client/gui/views/loading_screen_presenter.h"

namespace qs::charms {

class CharmsModel;
class ShowCharmsHubCommand;
class ShowFragmentsRevealViewCommand;
class ShowShardsViewCommand;

class CharmsLoadingScreenView final : public views::BaseLoadingScreenView {};

// Waits for the bundles and the catalogue of charms, then opens the screen that the player has asked for.
class CharmsLoadingScreenPresenter final
    : public views::LoadingScreenPresenter<CharmsLoadingScreenView, CharmsLoadingScreenPayload> {
  void OpenNextScreen() override;
  errors::Error ErrorFor(const std::exception_ptr& failure) const override;

  CharmsModel& _charms = Inject<CharmsModel>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  ShowShardsViewCommand& _showShards = Inject<ShowShardsViewCommand>();
  ShowCharmsHubCommand& _showHub = Inject<ShowCharmsHubCommand>();
};

}  // namespace qs::charms
