/*
 * Maps each tutorial to one named flag in the user flags model. A getter and its setter have to
 * use the same string, because nothing else connects them: with a typo in one, the tutorial would
 * never read as seen. The setters only write true, so a tutorial can't be made unseen again from
 * here.
 */
#include "client/features/tutorials/tutorial_flags_extension.h"

#include "client/features/account/user_flags_model.h"

namespace qs::tutorials {

using account::IUserFlagsModel;

bool TutorialFlagsExtension::GetMinigameTutorialSeen(const IUserFlagsModel& flags) {
  // The second argument is the answer for a flag that is not known yet.
  return flags.GetFlag("starscapes_tutorial_minigame", false);
}
void TutorialFlagsExtension::SetMinigameTutorialSeen(IUserFlagsModel& flags) {
  flags.SetFlag("starscapes_tutorial_minigame", true);
}

// Separate from the minigame's flag, so seeing one of the two tutorials leaves the other unseen.
bool TutorialFlagsExtension::GetMetagameTutorialSeen(const IUserFlagsModel& flags) {
  return flags.GetFlag("starscapes_tutorial_metagame", false);
}
void TutorialFlagsExtension::SetMetagameTutorialSeen(IUserFlagsModel& flags) {
  flags.SetFlag("starscapes_tutorial_metagame", true);
}

bool TutorialFlagsExtension::GetLiveOpsEventOpened(const IUserFlagsModel& flags) {
  return flags.GetFlag("liveops_tutorial_seen", false);
}
void TutorialFlagsExtension::SetLiveOpsEventOpened(IUserFlagsModel& flags) {
  flags.SetFlag("liveops_tutorial_seen", true);
}

bool TutorialFlagsExtension::GetPiggyBankStampsIntroSeen(const IUserFlagsModel& flags) {
  return flags.GetFlag("piggy_stamps_introduction_seen", false);
}
void TutorialFlagsExtension::SetPiggyBankStampsIntroSeen(IUserFlagsModel& flags) {
  flags.SetFlag("piggy_stamps_introduction_seen", true);
}

bool TutorialFlagsExtension::GetStarscapesPrestigeIntroSeen(const IUserFlagsModel& flags) {
  return flags.GetFlag("starscapes_prestige_seen", false);
}
void TutorialFlagsExtension::SetStarscapesPrestigeIntroSeen(IUserFlagsModel& flags) {
  flags.SetFlag("starscapes_prestige_seen", true);
}

bool TutorialFlagsExtension::GetInstantBonusTutorialPopupSeen(const IUserFlagsModel& flags) {
  return flags.GetFlag("instant_reward_bonus_tutorial_seen", false);
}
void TutorialFlagsExtension::SetInstantBonusTutorialPopupSeen(IUserFlagsModel& flags) {
  flags.SetFlag("instant_reward_bonus_tutorial_seen", true);
}

}  // namespace qs::tutorials
