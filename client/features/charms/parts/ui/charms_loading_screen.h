#pragma once

#include "base/task.h"
#include "client/features/charms/parts/impl/load_and_open_charms_command.h"
#include "client/gui/views/base_loading_screen_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::charms {

class CharmsModel;
class ShowCharmsHubCommand;
class ShowFragmentsRevealViewCommand;
class ShowShardsViewCommand;

class CharmsLoadingScreenView final : public views::BaseLoadingScreenView {};

// Waits for the bundles of charms, then opens the screen that the player has asked for.
class CharmsLoadingScreenPresenter final : public views::BasePresenter<CharmsLoadingScreenView>,
                                           public views::IPayloadReceiver<CharmsLoadingScreenPayload> {
 public:
  void SetPayload(CharmsLoadingScreenPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 private:
  void HandleLoadingProgress(float progress);
  Task<> WaitForBundles();
  void LoadDestinationView();

  CharmsModel& _charms = Inject<CharmsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  ShowShardsViewCommand& _showShards = Inject<ShowShardsViewCommand>();
  ShowCharmsHubCommand& _showHub = Inject<ShowCharmsHubCommand>();
  CharmsLoadingScreenPayload _payload;
};

}  // namespace qs::charms
