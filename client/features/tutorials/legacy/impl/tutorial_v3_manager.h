#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/features/tutorials/legacy/impl/tutorial_manager_base.h"

namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::piggybank {
class IPiggyBankModel;
}
namespace qs::starscapes {
class IStarscapesHomeModel;
}
namespace qs::wallet {
class IZarnelWalletModel;
}

namespace qs::tutorials {

class TutorialV3Model;

// Explains the first Zarnel that the player wins, the live-ops events and the stamps of the piggy banks.
class TutorialV3Manager final : public TutorialManagerBase {
 public:
  TutorialV3Manager();

  void Initialize() override;
  void Reset() override;
  void Startup() override;

 private:
  void OpenDueTutorial(const app::StateProperties& state) override;
  void OnGameLeft() override { _isZarnelRewardDue = false; }
  void OnZarnelChanged(std::int64_t balance);
  bool IsLiveOpsTutorialDue();

  TutorialV3Model& _tutorialsV3 = Inject<TutorialV3Model>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
  starscapes::IStarscapesHomeModel& _starscapes = Inject<starscapes::IStarscapesHomeModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  std::vector<Rule> _inGame;
  std::vector<Rule> _inLobby;
  TutorialStateCondition _starscapesLaunch;
  std::optional<std::int64_t> _zarnelAtStart;  // until the balance changes for the first time
  bool _isZarnelRewardDue = false;
};

}  // namespace qs::tutorials
