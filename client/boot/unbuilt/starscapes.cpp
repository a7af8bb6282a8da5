#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/starscapes/starscapes_overview_model.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"
#include "client/features/starscapes/starscapes_provider_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"

namespace qs::app {
namespace {

class NoStarscapes final : public Object,
                           public starscapes::IStarscapesProviderModel,
                           public starscapes::IStarscapesOverviewModel,
                           public starscapes::IStarscapesHomeModel,
                           public starscapes::IStarscapesPreviousLocationModel,
                           public starscapes::IStarscapesOnBoardingModel,
                           public starscapes::IOpenStarscapesHomeCommand {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool IsV2Available() const override { return false; }
  collections::IBindableProperty<bool>& IsInitialised() override { return _false; }
  collections::IBindableProperty<bool>& AreGemsSufficient() override { return _false; }
  void ClearPreviousUIState() override {}
  bool CanShowOnboardingPopup() const override { return false; }
  void SetOnBoardingScreenHasBeenSeen() override {}
  void Execute(std::string) override {}

 private:
  collections::BindableProperty<bool> _false;
};

void BindStarscapesStandIns(Container& container) {
  container.Bind<NoStarscapes>()
      .As<starscapes::IStarscapesProviderModel, starscapes::IStarscapesOverviewModel, starscapes::IStarscapesHomeModel,
          starscapes::IStarscapesPreviousLocationModel, starscapes::IStarscapesOnBoardingModel,
          starscapes::IOpenStarscapesHomeCommand>();
  container.Bind<starscapes::StarscapesV2AnalyticsModel>();
}

const Unbuilt kStarscapes({
    .Bindings = {"StarscapesV2Installer"},
    .LoadingSteps = {"StarscapesHomeModel"},
    .Views = {"StarscapesHomeView", "StarscapesSectorView", "StarscapesPlanetShopView",
              "CompleteConstellationPopupView", "StarscapesSeasonalConstellationView",
              "StarscapesThemedConstellationView", "StarscapesRanksView", "PastConstellationIntroPopupView",
              "StarscapesInfoView", "StarscapesOnBoardingIntroView", "StarscapesOnBoardingRewardView",
              "StarscapesRankLevelUpPopupView"},
    .StandIns = BindStarscapesStandIns,
});

}  // namespace
}  // namespace qs::app
