/*
 * Declares the fields of a component so that a template containing it can still be matched to a
 * type; it has no behaviour of its own.
 */
#include "client/features/fly_ins/animation_target_definition.h"
#include "client/gui/views/legacy_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::topbar {

// Only an older template of the bar has this component. No code reads it.
class PiggyPurchase final : public views::TemplateBehaviour {
 public:
  // Here and below, the string is the field's name in the template and has to match it, whatever
  // the member is called.
  RecordList<effects::AnimationTargetDefinition> AnimationTargetDefinitions{"AnimationTargetDefinitions"};
  Ref<Button> ProfileButton{"ProfileButton"};
  Ref<Button> MissionsButton{"MissionsButton"};
  Ref<Button> RewardsButton{"RewardsButton"};
  Ref<GameObject> BuyButtonDefault{"BuyButtonDefault"};
  Ref<GameObject> BuyButtonGold{"BuyButtonGold"};
  Ref<GameObject> BuyButtonDripRewardMarker{"BuyButtonDripRewardMarker"};
  Ref<Image> ProfileBadge{"ProfileBadge"};
  Ref<widgets::BaseIncrementalCurrencyComponent> MoneyBalanceText{"MoneyBalanceText"};
  Ref<widgets::BaseIncrementalCurrencyComponent> QuellstarBalanceText{"QuellstarBalanceText"};
  Ref<Text> UncollectedRewardsAmount{"UncollectedRewardsAmount"};
  // Holds several buttons under one name, unlike the single references around it.
  RefList<Button> ShopButtons{"ShopButtons"};
  Ref<Animator> CoinBalanceAnimator{"CoinBalanceAnimator"};
  Ref<Animator> EnabledStateAnimatorController{"EnabledStateAnimatorController"};
  Ref<Animator> FxControllerAnimator{"FxControllerAnimator"};
  Ref<Animator> UncollectedRewardsAnimator{"UncollectedRewardsAnimator"};
  Ref<Animator> RewardsButtonArrowAnimator{"RewardsButtonArrowAnimator"};
  Ref<Animator> BoosterFXAnimator{"BoosterFXAnimator"};
};

}  // namespace qs::topbar

// Nothing else in this file uses the class, so without this line KnownComponent would not be
// instantiated for it here.
template class qs::KnownComponent<qs::topbar::PiggyPurchase>;
