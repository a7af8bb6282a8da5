/*
 * Offers a getter and a setter for each remembered tutorial, so that callers need not know the
 * names of the flags. The functions are static and keep nothing themselves; the state lives in the
 * model that is passed in.
 */
#pragma once

namespace qs::account {
// A declaration is enough here because the model is only passed by reference. Callers include its
// header themselves.
class IUserFlagsModel;
}

namespace qs::tutorials {

// The tutorials that the backend remembers as seen. Each reads as not seen until the flags have been fetched.
struct TutorialFlagsExtension {
  static bool GetMinigameTutorialSeen(const account::IUserFlagsModel& flags);
  static void SetMinigameTutorialSeen(account::IUserFlagsModel& flags);
  static bool GetMetagameTutorialSeen(const account::IUserFlagsModel& flags);
  static void SetMetagameTutorialSeen(account::IUserFlagsModel& flags);
  static bool GetLiveOpsEventOpened(const account::IUserFlagsModel& flags);
  static void SetLiveOpsEventOpened(account::IUserFlagsModel& flags);
  static bool GetPiggyBankStampsIntroSeen(const account::IUserFlagsModel& flags);
  static void SetPiggyBankStampsIntroSeen(account::IUserFlagsModel& flags);
  static bool GetStarscapesPrestigeIntroSeen(const account::IUserFlagsModel& flags);
  static void SetStarscapesPrestigeIntroSeen(account::IUserFlagsModel& flags);
  static bool GetInstantBonusTutorialPopupSeen(const account::IUserFlagsModel& flags);
  static void SetInstantBonusTutorialPopupSeen(account::IUserFlagsModel& flags);
};

}  // namespace qs::tutorials
