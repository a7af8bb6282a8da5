#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_card.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::offers {

// A place on the table. It shows one card after the other.
class RollingOfferCardItem final : public Component {
 public:
  using Card = std::shared_ptr<const RollingOfferCardData>;

  Event<> SupportedMaximumRewardLimitCrossed;  // the card has more kinds of rewards than the item can show
  Event<Card> InfoButtonClicked;
  Event<Card, Vector3> UnlockedCtaBtnClicked;  // with the button's position
  Event<> ClaimAnimationFinished;

  Ref<Animator> CardAnimator{"_animator"};  // its states show either the purchase button, the locked one or neither
  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<widgets::Localizable> PurchaseText{"_purchaseText"};
  Ref<Button> LockedButton{"_lockedButton"};
  Ref<widgets::Localizable> LockedText{"_lockedText"};
  Ref<widgets::AutoHideOnTimeOut> LockedTooltip{"_lockedTooltip"};
  Ref<Button> InfoButton{"_infoButton"};
  RefList<RectTransform> RewardSlots{"_rewardSlots"};  // one for each kind of reward
  Ref<GameObject> BottomRewards{"_bottomRewards"};     // holds all slots but the first

  void OnCreated() override;

  void Configure(Card card, const rewards::RewardViewProvider& rewardViews);
  // Null until the first call of Configure.
  const Card& Shown() const { return _card; }

  void ChangeStateToClaimed();
  void ResetPurchaseButton() { PurchaseButton->Interactable = true; }
  // Also hides the tooltip of a button that is switched off.
  void SetLockedInteractionState(bool isInteractable);

 private:
  void ShowRewards(const rewards::RewardViewProvider& rewardViews);
  void ShowButtonText();
  void ShowState(RollingOfferCardState state);

  void OnPurchaseClicked();
  void OnLockedClicked() { LockedTooltip->Owner().SetActive(true); }
  void OnInfoClicked() { InfoButtonClicked(_card); }
  void OnClaimFinished() { ClaimAnimationFinished(); }

  Card _card;
  std::optional<RollingOfferCardState> _shownState;
  std::vector<Handle<GameObject>> _rewardViews;
};

}  // namespace qs::offers
