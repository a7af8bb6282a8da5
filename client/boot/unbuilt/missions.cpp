#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"

namespace qs::app {
namespace {

class NoMissionsHub final : public Object,
                            public missions::IMissionsHubModel,
                            public missions::IMissionsHubAnalyticsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bindings::IMutableBindableProperty<bool>& HasAnyExtraTiersUncollectedRewards() override { return _hasRewards; }
  bindings::IMutableBindableProperty<bool>& HasAnySeasonalUncollectedRewards() override { return _hasRewards; }
  bindings::IMutableBindableProperty<bool>& HasAnyPersistenceUncollectedRewards() override { return _hasRewards; }
  void LogMissionsHubFeatureViewClicked(const std::string&, const std::string&) override {}
  void LogMissionsHubFeatureViewOpened(const std::string&) override {}
  void LogMissionsHubFeatureViewClosed(const std::string&) override {}
  void LogMissionsHubZarnelMilestoneCollected(const std::string&) override {}
  void LogMissionsHubSeasonalChallengesCollected(const std::string&) override {}
  void LogMissionsHubMissionPlayInteraction(const std::string&, const std::string&, const std::string&, int) override {}

 private:
  bindings::BindableProperty<bool> _hasRewards;
};

void BindMissionsStandIns(Container& container) {
  container.Bind<NoMissionsHub>().As<missions::IMissionsHubModel, missions::IMissionsHubAnalyticsModel>().IfUnbound();
}

const Unbuilt kMissions({
    .Bindings = {"MissionsHubInstaller"},
    .Views = {"MissionsHubInfoPopupView", "MissionProgressPackMainView", "MissionProgressPackPaymentCompletedView",
              "MissionProgressPackUncollectedRewardsView", "MissionProgressPackExpiresSoonView",
              "MissionProgressPackExpiredView"},
    .StandIns = BindMissionsStandIns,
});

}  // namespace
}  // namespace qs::app
