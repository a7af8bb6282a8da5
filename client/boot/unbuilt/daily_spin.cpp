#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"

namespace qs::app {
namespace {

class NoDailySpin final : public Object, public daily_spin::IDailySupremeSpinModel {
 public:
  bool IsDailySpinAvailable() const override { return false; }
  bool IsInCooldownPeriod() const override { return false; }
  bool IsSpinReady() const override { return false; }
  bool IsMultiplierPurchaseAvailable() const override { return false; }
  const std::shared_ptr<daily_spin::DailySupremeSpinCollectedReward>& CollectedReward() const override { return _none; }
  void SetCollectedReward(std::shared_ptr<daily_spin::DailySupremeSpinCollectedReward>) override {}
  bool CanShowReturnBonusReward() const override { return false; }
  void Startup() override {}
  Task<int> CollectDailySpin(Action) override {
    return Task<int>::FromFailure(std::make_exception_ptr(Exception("There is no daily wheel")));
  }
  void UpdateViewNeedsToShown(bool) override {}
  bool TrySetMultiplier(int) override { return false; }
  std::int64_t GetMultiplierValue() const override { return 0; }

 private:
  const std::shared_ptr<daily_spin::DailySupremeSpinCollectedReward> _none;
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
