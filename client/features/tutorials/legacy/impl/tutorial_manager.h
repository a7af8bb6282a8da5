#pragma once

#include <vector>

#include "client/features/tutorials/legacy/impl/tutorial_manager_base.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "engine/scene/routine.h"

namespace qs::account {
class ISocialSignInModel;
}
namespace qs::bonuses {
class IBonusModel;
class IZarnelBonusModel;
}  // namespace qs::bonuses
namespace qs::marketing {
class IDeepLinkRedirectModel;
}
namespace qs::utils {
class IRoutineRunner;
}

namespace qs::tutorials {

class TutorialV3Model;

// Leads a new player through the tutorial game, and later explains the bonus and the trade of cards.
class TutorialManager final : public TutorialManagerBase, public ITutorialManager {
 public:
  TutorialManager();

  void Reset() override;
  void OpenTutorialGame() override { _isTutorialGame = true; }

 private:
  void OpenDueTutorial(const app::StateProperties& state) override;
  void OnGameLeft() override { _isTutorialGame = false; }
  // The bonus for connecting a social account has a popup of its own.
  bool IsSocialBonusAvailable() const;
  void OpenAfterDelay(const Rule& rule);

  TutorialV3Model& _tutorialsV3 = Inject<TutorialV3Model>();
  account::ISocialSignInModel& _signIn = Inject<account::ISocialSignInModel>();
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
  bonuses::IZarnelBonusModel& _zarnelBonuses = Inject<bonuses::IZarnelBonusModel>();
  marketing::IDeepLinkRedirectModel& _deepLinks = Inject<marketing::IDeepLinkRedirectModel>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  std::vector<Rule> _inGame;
  std::vector<Rule> _inLobby;
  bool _isTutorialGame = false;
  RoutineHandle _delayed;  // until the popup opens
};

}  // namespace qs::tutorials
