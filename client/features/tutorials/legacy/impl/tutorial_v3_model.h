#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/tutorial_v3_model.h"

namespace qs::account {
class ISocialSignInModel;
class IUserFlagsModel;
}  // namespace qs::account

namespace qs::tutorials {

class ITutorialService;
class TutorialModel;

// Switched off until Startup.
class TutorialV3Model final : public Model, public ITutorialV3Model {
 public:
  void Initialize() override;
  void Reset() override { _isEnabled = _awaitsUserFlags = false; }
  // From now on, the user flags decide which of the tutorials that have one were seen.
  void Startup();

  bool CanOpenOutOfCoinsTutorial() const override;
  void SetCollectablesTutorialSeenFlag(TutorialEvent tutorial) override;
  void SetPigletBankIntroSeenFlag() override;

  // False until the user flags have arrived. A tutorial with a flag waits for them, because the player may have seen it
  // on another device.
  bool HasUserFlags() const { return _isEnabled && !_awaitsUserFlags; }
  // For a player who has found the events by himself, marks their tutorial as seen and returns false.
  bool CanOpenLiveOpsTutorial();

 private:
  void CopyUserFlags();

  TutorialModel& _tutorials = Inject<TutorialModel>();
  ITutorialService& _service = Inject<ITutorialService>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  account::ISocialSignInModel& _signIn = Inject<account::ISocialSignInModel>();
  bool _isEnabled = false;
  bool _awaitsUserFlags = false;
};

}  // namespace qs::tutorials
