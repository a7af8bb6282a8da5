#pragma once

#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/offers/rolling_offer/ui/rolling_offer_card_item.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/ui/image.h"

namespace qs::offers {

// The table with the next cards of the chain.
class RollingOfferHomeView final : public views::BaseClosableView {
 public:
  using Card = RollingOfferCardItem::Card;

  struct Table {
    std::vector<Card> Cards;
    bool NoMoreCardsInDeck = false;  // besides these
    bool ReplayEnabled = false;      // once they are all claimed
  };

  Event<Card> InfoButtonClicked;
  Event<Card, Vector3> CtaButtonClicked;  // with the button's position
  Event<> ExpiredPopupButtonClicked;
  Event<> SupportedMaximumRewardLimitCrossed;
  Event<> ReplayViewShown;  // all cards are claimed, and the player gets them again
  Event<> ReshuffleAnimationCompleted;

  Ref<RawImage> MarketingLogo{"_marketingLogo"};
  Ref<widgets::VerboseTimer> Timer{"_timer"};
  Ref<GameObject> Title{"_title"};
  Ref<GameObject> CardsPanel{"_cardsPanel"};
  RefList<RollingOfferCardItem> CardItems{"_cards"};
  Ref<GameObject> AllOffersClaimedPanel{"_allOffersClaimedPanel"};
  Ref<GameObject> ReplayPanel{"_replayPanel"};
  Ref<GameObject> ExpiredPopup{"_expiredPopup"};
  Ref<Button> ExpiredPopupButton{"_expiredPopupButton"};
  Ref<Animator> HomeAnimator{"_animator"};
  Ref<Animator> ShuffleAnimator{"_shuffleAnimator"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Record<effects::AnimationTargetDefinition> CurrencyTarget{"_currencyAnimationTarget"};

  void Initialize() override;

  void SetMarketingLogo(std::shared_ptr<Texture> logo);
  void UpdateCountdownTimer(TimeSpan timeLeft) { Timer->SetTime(timeLeft); }
  void SetupCards(Table table);
  // The new table shows when the animation of the claimed card has ended.
  void StartClaimAnimation(const Card& claimed);
  void UpdateCards(Table table) { _table = std::move(table); }
  void ResetOfferCardPurchaseButton(const Card& card);
  void ShowExpiredPopup();
  void ShowReplayPanel();
  void StopReshuffleAnimation();

 private:
  RollingOfferCardItem* FindItem(const Card& card) const;
  bool IsCompleted() const;
  void ShowCompletedState();
  void ShowCards();

  void OnClaimAnimationFinished();
  void OnNoMoreCardAnimationFinished();
  void OnExpiredPopupClicked() { ExpiredPopupButtonClicked(); }
  void OnReshuffled() { ReshuffleAnimationCompleted(); }

  Table _table;
  bool _isLastTable = false;  // no card comes after these, so they stay in their places
  bool _hasExpired = false;
};

}  // namespace qs::offers
