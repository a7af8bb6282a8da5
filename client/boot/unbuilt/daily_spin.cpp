#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::app {
namespace {

class NoDailySpin final : public Object, public daily_spin::IDailySupremeSpinModel {
 public:
  bool IsDailySpinAvailable() const override { return false; }
};

void BindDailySpinStandIns(Container& container) {
  container.Bind<NoDailySpin>().As<daily_spin::IDailySupremeSpinModel>().IfUnbound();
}

const Unbuilt kDailySpin({
    .Bindings = {"DailySupremeSpinInstaller"},
    .LoadingSteps = {"DailySupremeSpinModel"},
    .Handlers = {"DailySupremeSpinReadyHandler"},
    .Views = {"DailySupremeSpinView", "DailySupremeSpinTutorialView", "DailySupremeSpinCollectView",
              "DailySupremeSpinOrbCollectView"},
    .StandIns = BindDailySpinStandIns,
});

}  // namespace
}  // namespace qs::app
