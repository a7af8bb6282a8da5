#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::app {
namespace {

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

void BindTutorialsStandIns(Container& container) {
  container.Bind<NoTutorials>()
      .As<tutorials::ITutorialModel, tutorials::ITutorialV3Model, tutorials::ITutorialManager>();
}

const Unbuilt kTutorials({
    .Bindings = {"TutorialModel", "TutorialV3Model", "TutorialManager"},
    .LoadingSteps = {"TutorialModel", "TutorialV3Model", "TutorialManager"},
    .StandIns = BindTutorialsStandIns,
});

}  // namespace
}  // namespace qs::app
