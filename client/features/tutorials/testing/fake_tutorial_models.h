#pragma once

#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::tutorials {

// No tutorial is configured, so all of them count as seen.
class FakeTutorialModel : public ITutorialModel {
 public:
  int GameConfigurationId() const override { return 0; }
  void ResetTutorial() override {}
  void IncrementSlotPlayCount() override {}
  bool IsTutorialSeen(TutorialEvent) const override { return true; }
  // Fits IsTutorialSeen: a tutorial that was seen can't become pending.
  bool SetTutorialPending(TutorialEvent) override { return false; }
  void DequeueTutorialPopup(TutorialEvent) override {}
  void SetTutorialEventIsSeen(TutorialEvent) override {}
  void SkipTutorial(TutorialEvent) override {}
  void SetSpotlightTransform(TutorialEvent, Handle<RectTransform>) override {}
  // Drops both actions, so a test can't wait for either of them to run through this payload.
  CreateTutorialViewPayload GetTutorialPopupPayload(TutorialEvent, Action, Action) override { return {}; }
};

class FakeTutorialV3Model : public ITutorialV3Model {
 public:
  bool CanOpenOutOfCoinsTutorial() const override { return false; }
  void SetCollectablesTutorialSeenFlag(TutorialEvent) override {}
  void SetPigletBankIntroSeenFlag() override {}
};

}  // namespace qs::tutorials
