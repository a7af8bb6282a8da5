#pragma once

#include <memory>

#include "api/games/forward.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "engine/motion/animator.h"

namespace qs::offers {

enum class OutOfCoinsWheelSegmentType { None, Jackpot, Token, Respin, Games };

// A segment of the prize wheel. It shows a prize, another spin or the name of a game.
class OutOfCoinsWheelSegmentView final : public Component {
 public:
  static constexpr AnimatorHash SegmentSwitch = "SegmentSwitch";           // turns the prize over
  static constexpr AnimatorHash SegmentSwitchBack = "SegmentSwitch_Back";  // the game's name appears

  Ref<rewards::CurrencyRewardView> Jackpot{"_jackpot"};
  Ref<GameObject> Token{"_token"};
  Ref<GameObject> Respin{"_respin"};
  Ref<Text> GameName{"_gameName"};
  Ref<Animator> SegmentAnimator{"_segmentAnimator"};

  void ConfigureSegment(OutOfCoinsWheelSegmentType type);
  void SetGameName(const api::games::IGameData& game);
  void SetRewardValue(std::shared_ptr<api::shared::IReward> reward) { Jackpot->Configure(std::move(reward), nullptr); }
};

}  // namespace qs::offers
