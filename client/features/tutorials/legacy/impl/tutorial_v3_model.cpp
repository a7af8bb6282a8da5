/*
 * Copies the seen status of the tutorials that have a user flag into TutorialModel, and decides
 * whether the out-of-coins and live ops tutorials may open. Startup asks for one copy, which runs
 * at once if the flags are there and otherwise on the change that brings them. The setters go the
 * other way and write only to the user flags.
 */
#include "client/features/tutorials/legacy/impl/tutorial_v3_model.h"

#include <map>

#include "client/features/account/social_sign_in_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_model.h"
#include "client/features/tutorials/tutorial_flags_extension.h"
#include "client/features/tutorials/tutorial_service.h"

namespace qs::tutorials {
namespace {

constexpr int kSlotPlaysBeforeLiveOps = 3;

const std::map<TutorialEvent, const char*> kCollectablesFlags{
    {TutorialEvent::CollectablesWelcome, "collectables_album_tutorial_seen"},
    {TutorialEvent::CollectablesMain, "collectables_set_tutorial_seen"},
    {TutorialEvent::CollectablesTrade, "collectables_trade_tutorial_seen"},
};

}  // namespace

void TutorialV3Model::Initialize() {
  _userFlags.UserFlags().OnChange += {this, [this](const auto&) { CopyUserFlags(); }};
}

void TutorialV3Model::Startup() {
  _isEnabled = true;
  _awaitsUserFlags = true;
  CopyUserFlags();
}

void TutorialV3Model::CopyUserFlags() {
  // Startup and each change of the flags end up here. The copy runs once per Startup, so later
  // changes have no effect until the next one.
  if (!_awaitsUserFlags || !_userFlags.UserFlags().Value()) return;
  _awaitsUserFlags = false;
  for (const auto& [event, flag] : kCollectablesFlags) {
    _tutorials.CopySeenStatus(event, _userFlags.GetFlag(flag, false));
  }
  _tutorials.CopySeenStatus(TutorialEvent::PiggyBankStampsIntro,
                            TutorialFlagsExtension::GetPiggyBankStampsIntroSeen(_userFlags));
}

bool TutorialV3Model::CanOpenOutOfCoinsTutorial() const {
  return _isEnabled && !_tutorials.IsTutorialSeen(TutorialEvent::OutOfCoins) &&
         !_tutorials.IsTutorialSeen(TutorialEvent::BonusReady) && !_signIn.IsAnyAccountConnected();
}

bool TutorialV3Model::CanOpenLiveOpsTutorial() {
  // Checked first, because the flag below means nothing before the record has arrived.
  if (!HasUserFlags()) return false;
  if (TutorialFlagsExtension::GetLiveOpsEventOpened(_userFlags)) {
    _tutorials.SetTutorialEventIsSeen(TutorialEvent::LiveOps);
    return false;
  }
  // With 2 plays the answer is still false, with 3 it becomes true.
  return _service.GetSlotPlayCount() >= kSlotPlaysBeforeLiveOps;
}

void TutorialV3Model::SetCollectablesTutorialSeenFlag(TutorialEvent tutorial) {
  const auto found = kCollectablesFlags.find(tutorial);
  // An event without an entry in the map is ignored.
  if (found != kCollectablesFlags.end()) _userFlags.SetFlag(found->second, true);
}

void TutorialV3Model::SetPigletBankIntroSeenFlag() { TutorialFlagsExtension::SetPiggyBankStampsIntroSeen(_userFlags); }

}  // namespace qs::tutorials
