#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "client/features/slots/reels/reel_parameters.h"
#include "client/features/slots/reels/reel_rewards_view.h"

namespace qs::app {
class SlotMachineTemplateConfiguration;
}
namespace qs::utils {
class ITimer;
}

namespace qs::slots {

class IReelController;
struct ReelLook;

enum class StopSpinAnimationPolicy { Sequencial, Custom };

// A small slot machine for feature screens. The caller decides every outcome. After SetConfiguration and Init, one spin
// is: PlaySpinAnimation, SetPossibleRewards, SetReelRewards, StopSpinAnimation, in this order.
class BaseSlotMachineComponent : public Component {
 public:
  // Every spinning reel has stopped. Not raised after SkipAnimations, nor if all reels are blocked.
  Event<> ReelAnimationsCompleted;

  RefList<ReelRewardsView> ReelRewardsViews{"ReelRewardsViews"};  // one a reel

  void SetConfiguration(std::shared_ptr<const app::SlotMachineTemplateConfiguration> configuration);
  void Init();
  // These reels do not spin.
  void SetBlockedReels(std::vector<int> reelIds) { _blockedReels = std::move(reelIds); }

  void PlaySpinAnimation();
  // The rewards that may flash by on win symbols.
  void SetPossibleRewards(const std::vector<ReelRewardData>& rewards);
  // The rewards that land.
  void SetReelRewards(const std::vector<ReelRewardData>& rewards);
  // Custom takes one delay a reel. Sequencial stops reel i after i + 1 default delays. Delays are seconds.
  void StopSpinAnimation(StopSpinAnimationPolicy policy, const std::vector<float>& stopDelayDurations,
                         float defaultSequentialStopDelay);
  // Shows the result at once.
  void SkipAnimations();

  // In world space.
  Vector3 GetSlotPosition(int reelId, int elementId) const;

  void OnUpdate(float seconds) override;

 private:
  struct Reel {
    std::shared_ptr<IReelController> Controller;
    ReelWinResult WinResult;
    bool IsAwaited = false;  // it takes part in the current spin and has not stopped yet
  };

  virtual std::shared_ptr<IReelController> CreateReelController(int reelId, ReelLook look) = 0;

  int ReelCount() const { return static_cast<int>(_reels.size()); }
  bool IsBlocked(int reelId) const;
  void ShowWins(int reelId);
  void CancelStops();

  std::shared_ptr<const app::SlotMachineTemplateConfiguration> _templateConfiguration;
  std::vector<Reel> _reels;
  std::vector<int> _blockedReels;
  std::vector<std::shared_ptr<utils::ITimer>> _stopTimers;
};

// Each reel is one strip of symbols.
class SlotMachineComponent final : public BaseSlotMachineComponent {
 public:
  RefList<ReelParameters> Rows{"Rows"};

 private:
  std::shared_ptr<IReelController> CreateReelController(int reelId, ReelLook look) override;
};

// Each position spins by itself, and keeps its symbol once it has won.
class SlotMachineWithSymbolsAsReelsComponent final : public BaseSlotMachineComponent {
 public:
  RefList<ReelParametersWithSymbolsAsReels> Reels{"Reels"};

 private:
  std::shared_ptr<IReelController> CreateReelController(int reelId, ReelLook look) override;
};

}  // namespace qs::slots
