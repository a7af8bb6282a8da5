#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/charms/uncollected_rewards_view_model.h"

namespace qs::app {
namespace {

// Without the pictures of charms, fragments show their amount only.
class PlainRewards final : public Object, public charms::IUncollectedRewardsViewModelFactory {
 public:
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
};

class NoCharmsTutorial final : public Object, public charms::ICharmsJourneysTutorialManager {
 public:
  bool IsTutorialActive() const override { return false; }
  collections::IBindableProperty<tutorials::TutorialEvent>& CurrentTutorialEvent() override { return _event; }
  bool TryStartTutorial(const std::vector<tutorials::TutorialEvent>&) override { return false; }
  std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() override { return nullptr; }
  std::shared_ptr<IPromise<>> FinishTutorial() override { return nullptr; }
  bool IsTutorialStepActive(tutorials::TutorialEvent) const override { return false; }
  const std::string& TutorialJourneyName() const override { return _name; }
  bool ShouldOpenResumptionPopup() const override { return false; }
  void OpenResumptionPopup() override {}

 private:
  collections::MutableBindableProperty<tutorials::TutorialEvent> _event;
  std::string _name;
};

void BindCharmsStandIns(Container& container) {
  container.Bind<PlainRewards>().As<charms::IUncollectedRewardsViewModelFactory>();
  container.Bind<NoCharmsTutorial>().As<charms::ICharmsJourneysTutorialManager>();
}

const Unbuilt kCharms({
    .Bindings = {"CharmsJourneysTutorialManager", "CharmsHubInstaller", "CharmsInGameInstaller"},
    .Views = {"CharmsHubView", "ShardsSummonDropRatesView", "CharmsHubInfoPopupView", "CharmChargingCompletePopupView",
              "CharmsTutorialResumptionPopupView", "CharmsUsageInfoPopupView", "CharmsWelcomeTutorialPopupView"},
    .StandIns = BindCharmsStandIns,
});

}  // namespace
}  // namespace qs::app
