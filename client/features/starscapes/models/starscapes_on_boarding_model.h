/*
 * Keeps in the user flags whether the introduction was seen, so the model has no state of its own
 * to reset.
 */
#pragma once

#include "client/core/wiring/model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"

namespace qs::starscapes {

class StarscapesOnBoardingModel final : public Model, public IStarscapesOnBoardingModel {
 public:
  bool OnBoardingHasBeenSeen() const { return _userFlags.GetFlag(kSeenFlag, false); }
  // Waits for the flags, because the fallback of false would otherwise look like an introduction
  // not yet seen.
  bool CanShowOnboardingPopup() const override { return _userFlags.FlagsAreReady() && !OnBoardingHasBeenSeen(); }
  void SetOnBoardingScreenHasBeenSeen() override { _userFlags.SetFlag(kSeenFlag, true); }

 private:
  static constexpr const char* kSeenFlag = "starscapes_nonlinear_onboarding_seen";

  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
};

}  // namespace qs::starscapes
