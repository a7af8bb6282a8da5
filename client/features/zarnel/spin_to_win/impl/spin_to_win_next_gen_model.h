#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::zarnel {

class SpinToWinNextGenService;

class SpinToWinNextGenModel final : public Model, public ISpinToWinNextGenModel {
 public:
  void Reset() override { _tooltips.clear(); }

  bool FeatureFlagEnabled() const override;
  const Tooltips& TooltipsData() const override { return _tooltips; }
  Task<> RequestToolTipSettings(int gameId, CancellationToken cancellation) override;

 private:
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  SpinToWinNextGenService& _service = Inject<SpinToWinNextGenService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  Tooltips _tooltips;
};

}  // namespace qs::zarnel
