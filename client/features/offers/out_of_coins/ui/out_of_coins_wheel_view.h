#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/core/audio/audio_config.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_movement_view.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_segment_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/button_with_shine_effect.h"

namespace qs::offers {

struct OutOfCoinsWheelSegmentsConfig {
  std::shared_ptr<api::shared::IReward> JackpotReward;  // null if the backend announces none
  std::vector<int> ReSpinIndexes;
  std::vector<int> TokensIndexes;
  int JackpotIndex = 0;
};

// The prize wheel. The player spins it until it lands on a prize. If that is a free spin, the segments turn over and
// show names of games, and the wheel spins by itself to find the game.
class OutOfCoinsWheelView final : public views::BaseClosableView {
 public:
  using GameList = std::vector<std::shared_ptr<api::games::IGameData>>;

  static constexpr int WheelTotalPositions = 10;

  // In seconds.
  static constexpr float WaitTimeAfterSpin = 1;
  static constexpr float WaitTimeBeforeGamesSpin = 0.5f;
  static constexpr float WaitTimeBeforeCollectCoins = 2;
  static constexpr float WaitTimeBeforeCollectToken = 1;

  static constexpr AnimatorHash GoToRespin = "GoToRespin";
  static constexpr AnimatorHash GoToPickGame = "GoTo_PickGame";
  static constexpr AnimatorHash ReSpinToPickGame = "ReSpin_To_PickGame";

  Event<int> RequestPrepareForSpin;  // with the number of the attempt, from 1
  Event<> OnGameTokenAwarded;
  Event<> OnCoinsAwarded;
  Event<std::shared_ptr<audio::AudioConfig>> PlayAudioRequested;

  Ref<OutOfCoinsWheelMovementView> Movement{"_outOfCoinsWheelMovementView"};
  RefList<OutOfCoinsWheelSegmentView> Segments{"_segmentsViews"};  // in the order in which the wheel shows them
  Ref<widgets::ButtonWithShineEffect> SpinButton{"_spinButton"};
  Ref<Animator> WheelAnimator{"_outOfCoinsWheelAnimator"};
  Ref<GameObject> CoinBurst{"_coinBurst"};
  Ref<GameObject> TokenAwarded{"_tokenAwarded"};
  Asset<audio::AudioConfig> TickerSound{"_tickerSound", Presence::Optional};
  Asset<audio::AudioConfig> CoinBurstSound{"_coinBurstSound", Presence::Optional};
  Setting<float> InitialSpeedWheel{"_initialSpeedWheel", -600};  // in degrees a second

  void Initialize() override;

  // The wheel turns until it gets its target.
  void StartSpin(int targetAttempt);
  void SetTargetAngle(int segment);
  // The games for the second wheel. The last one is the game that the player has won.
  void UpdateConfigs(GameList games) { _gameConfigs = std::move(games); }
  void ConfigureWheelSegmentsForAttempts(const OutOfCoinsWheelSegmentsConfig& config);
  // The backend has given the prize. Until then each spin leads to another one.
  void SetRewardType(api::shared::RewardType type) { _rewardType = type; }

 private:
  void ProcessSpin() { RequestPrepareForSpin(_attemptNumber); }
  void PlayTickerSound() { PlayAudioRequested(TickerSound); }
  Routine HandleWheelStoppedSpinning(int targetAttempt);
  void PrepareReSpin();
  void ConfigureWheelSegmentsForGameToken();
  void SetButtonsEnabled(bool enabled);

  GameList _gameConfigs;
  std::optional<api::shared::RewardType> _rewardType;
  int _attemptNumber = 1;
};

}  // namespace qs::offers
