#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/journeys_service.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::app {
namespace {

class NoJourneys final : public Object, public tutorials::IJourneysModel, public tutorials::IJourneysService {
 public:
  std::shared_ptr<IPromise<JourneyList>> GetJourneys(std::vector<std::string>) override { return GetAllJourneys(); }
  std::shared_ptr<IPromise<JourneyList>> GetAllJourneys() override { return FulfilledPromise(JourneyList()); }
  std::shared_ptr<IPromise<JourneyList>> AdvanceStep(const std::string& journey, const std::string& step) override {
    return FinishJourney(journey, step);
  }
  std::shared_ptr<IPromise<JourneyList>> FinishJourney(const std::string&, const std::string&) override {
    return FailedPromise<JourneyList>("Cannot finish unknown Journey");
  }
  std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string>) override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> SkipTutorial(const std::string& journey, int) override { return AdvanceStep(journey); }
  int GetCurrentStepIndex(const api::journeys::IJourney&) const override { return 0; }
  bool IsStepCompleted(const std::string&, const std::string&) const override { return true; }
  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string&) const override { return nullptr; }
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string&) override {
    return FailedPromise("Cannot advance unknown Journey");
  }
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string&) override {
    return FailedPromise("Cannot advance unknown Journey");
  }
};

// Every tutorial counts as seen, so that no caller opens a tutorial's view.
class NoTutorials final : public Object,
                          public tutorials::ITutorialModel,
                          public tutorials::ITutorialV3Model,
                          public tutorials::ITutorialManager {
 public:
  void OpenTutorialGame() override {}
  bool CanOpenOutOfCoinsTutorial() const override { return false; }
  void SetCollectablesTutorialSeenFlag(tutorials::TutorialEvent) override {}
  void SetPigletBankIntroSeenFlag() override {}
  int GameConfigurationId() const override { return 0; }
  void ResetTutorial() override {}
  void IncrementSlotPlayCount() override {}
  bool IsTutorialSeen(tutorials::TutorialEvent) const override { return true; }
  bool SetTutorialPending(tutorials::TutorialEvent) override { return false; }
  void DequeueTutorialPopup(tutorials::TutorialEvent) override {}
  void SetTutorialEventIsSeen(tutorials::TutorialEvent) override {}
  void SkipTutorial(tutorials::TutorialEvent) override {}
  void SetSpotlightTransform(tutorials::TutorialEvent, Handle<RectTransform>) override {}
  tutorials::CreateTutorialViewPayload GetTutorialPopupPayload(tutorials::TutorialEvent, Action, Action) override {
    return {};
  }
};

class NoOnboarding final : public Object,
                           public tutorials::IFtueNextGenModel,
                           public tutorials::IFtueNextGenFirstAppJourneyTutorialManager,
                           public tutorials::IFtueNextGenOutOfCoinsTutorialManager {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool CanShowMilestoneTutorialStep() const override { return false; }
  bool CanShowOutOfCoinsTutorialStep() const override { return false; }
  void ShowOutOfCoinsTutorialStep() override {}
};

void BindTutorialsStandIns(Container& container) {
  container.Bind<NoOnboarding>()
      .As<tutorials::IFtueNextGenModel, tutorials::IFtueNextGenFirstAppJourneyTutorialManager,
          tutorials::IFtueNextGenOutOfCoinsTutorialManager>();
  container.Bind<NoJourneys>().As<tutorials::IJourneysModel, tutorials::IJourneysService>();
  container.Bind<NoTutorials>()
      .As<tutorials::ITutorialModel, tutorials::ITutorialV3Model, tutorials::ITutorialManager>();
}

const Unbuilt kTutorials({
    .Bindings = {"TutorialModel", "TutorialV3Model", "JourneysApi", "JourneysService", "JourneysModel",
                 "FTUENextGenInstaller", "TutorialManager"},
    .LoadingSteps = {"DownloadFtueNextGenAssets", "TutorialModel", "TutorialV3Model", "TutorialManager"},
    .Handlers = {"FtueNextGenTutorialHandler"},
    .Views = {"TutorialJourneyView", "FtueNextGenCrmInboxView"},
    .StandIns = BindTutorialsStandIns,
});

}  // namespace
}  // namespace qs::app
