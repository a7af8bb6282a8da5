/*
 * Holds the tooltips of the game last asked for and lets the app catch up on wins that arrive
 * outside the game. A request empties the list, asks the service and keeps just the tooltips of
 * the spin-to-win type. Initialize subscribes to the router, and from then on wins are handled
 * without a further call.
 */
#pragma once

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"

namespace qs::app {
class ICatchUp;
class IFeatureFlagsModel;
class IUIStateModel;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::zarnel {

class SpinToWinNextGenService;

class SpinToWinNextGenModel final : public Model, public ISpinToWinNextGenModel {
 public:
  void Initialize() override;
  void Reset() override { _tooltips.clear(); }

  bool FeatureFlagEnabled() const override;
  // This is the list itself and no copy, so a new request or a Reset empties it under whoever
  // keeps the reference.
  const Tooltips& TooltipsData() const override { return _tooltips; }
  // What the service throws reaches the caller, with the list already empty; an answer without a
  // fitting tooltip is only reported, silently.
  Task<> RequestToolTipSettings(int gameId, CancellationToken cancellation) override;

 private:
  void OnEventActionTriggered(const std::shared_ptr<api::shared::IEventActionTriggered>& action);

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  SpinToWinNextGenService& _service = Inject<SpinToWinNextGenService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  Tooltips _tooltips;
};

}  // namespace qs::zarnel
