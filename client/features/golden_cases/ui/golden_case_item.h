/*
 * Declares the component for one case and the one that holds the coin sprites by rank. An owner
 * calls Initialize with the sprites, then Configure with a prize, and from then on plays movements
 * by awaiting the tasks. Clicks and moments within an animation come back through the events. The
 * item keeps the last case data, which both identifies it in CaseSelected and selects the regular
 * or jackpot variant of a movement.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/golden_cases/impl/golden_cases_board.h"
#include "client/features/rewards/reward_types.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::golden_cases {

// The heap of coins in a case, by its rank.
class GoldenCasesCoinPiles final : public Component {
 public:
  Asset<const Sprite> Lowest{"_lowestCoinPile", Presence::Optional};
  Asset<const Sprite> SecondLowest{"_secondLowestCoinPile", Presence::Optional};
  Asset<const Sprite> Default{"_defaultCoinPile", Presence::Optional};
  Asset<const Sprite> SecondHighest{"_secondHighestCoinPile", Presence::Optional};
  Asset<const Sprite> Highest{"_highestCoinPile", Presence::Optional};
  Asset<const Sprite> Jackpot{"_jackpotCoinPile", Presence::Optional};

  // Returns the field for the rank as it is: a missing sprite is not replaced by Default, although
  // the fields are optional.
  std::shared_ptr<const Sprite> GetCoinPileSprite(GoldenCaseItemRank rank) const;
};

// One case, on the board or in the reveal. Its animator performs one movement at a time.
class GoldenCaseItem final : public Component {
 public:
  Event<int> CaseSelected;  // carries the case's id
  // Raised from the animator's ChestSelected event, while CaseLand comes from RevealStart.
  Event<> CaseDance;
  Event<> CaseLand;
  Event<> RevealComplete;

  Ref<Text> RegularAmountText{"_regularAmountText"};
  Ref<Text> JackpotAmountText{"_jackpotAmountText"};
  Ref<Button> OpenCaseButton{"_openCaseButton"};
  Ref<Animator> CaseAnimator{"_caseAnimator"};
  Ref<Image> CoinPileImage{"_coinPileImage"};

  // Keeps a handle and not a copy, so the sprites' component has to stay alive as long as cases
  // are configured.
  void Initialize(const GoldenCasesCoinPiles& coinPiles) { _coinPiles = &coinPiles; }
  // The reference shows later changes, as Configure and Clone overwrite the same object.
  const GoldenCaseItemDto& ItemData() const { return _data; }
  void Configure(const GoldenCaseItemDto& data);
  // Shows a prize that was won.
  void Configure(GoldenCaseItemRank rank, const rewards::IUncollectedReward& prize);
  // Takes another case's prize, but stays where it is.
  void Clone(GoldenCaseItemDto data);

  // These end with their animations.
  Task<> CloseCase(CancellationToken token);
  Task<> ShowClosedCaseForSelection(CancellationToken token);
  Task<> FadeCase(bool isSelected, CancellationToken token);
  Task<> OpenCase(CancellationToken token);
  Task<> ReInitCase(CancellationToken token);
  // The flag picks the movement: true reveals the prize, false shows the case closed.
  Task<> RevealCaseForRefill(bool isSelected, CancellationToken token);
  Task<> ConvertToJackpotCase(CancellationToken token);
  Task<> StartNewRound(CancellationToken token);
  Task<> HideAfterRewardCollection(CancellationToken token);

  void SkipReveal();
  // Affects clicks only; movements can be played on a case that is not interactable.
  void SetCaseInteractable(bool isInteractable) { OpenCaseButton->Interactable = isInteractable; }

 private:
  void OnCreated() override;

  Task<> Play(const char* trigger, const char* completion, CancellationToken token);
  void SetRewardValue(bool isPremium, std::int64_t amount);

  // Empty until OnCreated makes it. A shared_ptr allows the class to be only declared above.
  std::shared_ptr<views::TransitionAnimationUtility> _transitions;
  Handle<const GoldenCasesCoinPiles> _coinPiles;
  // Written by Configure with case data, also by way of Clone, but not by the overload for a prize
  // that was won.
  GoldenCaseItemDto _data;
};

}  // namespace qs::golden_cases
