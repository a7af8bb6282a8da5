#pragma once

#include <memory>
#include <vector>

#include "client/features/golden_cases/ui/golden_cases_animation_manager.h"
#include "client/features/golden_cases/ui/golden_cases_reveal_view.h"
#include "client/features/golden_cases/ui/golden_cases_view_model.h"
#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::golden_cases {

// The time left and the buttons while a stage is for sale, otherwise the coins or a hint.
class GoldenCaseTopBarView final : public Component {
 public:
  Ref<topbar::CoinsTopbarView> Coins{"_coinsTopbar"};
  Ref<GameObject> Timer{"_timer"};
  Ref<GameObject> InfoButton{"_infoButton"};
  Ref<GameObject> CloseButton{"_closeButton"};
  Ref<widgets::Localizable> Header{"_header"};

  void UpdateView(GoldenCaseViewState state, int currentStage);
};

class GoldenCasesPaymentButtonView final : public Component {
 public:
  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<GameObject> DisclaimerFooter{"_disclaimerFooter"};
  Ref<Text> Price{"_price"};

  void SetPurchaseButtonVisibility(bool isVisible);
};

// The board of cases. It reports the player's taps and performs the movements, which end with their animations.
class GoldenCasesMainView final : public views::BaseClosableView {
 public:
  Event<> OnPurchaseClicked;
  Event<> OnInfoClicked;
  Event<> OnSkipAnimationClicked;
  Event<int> CaseSelected;             // carries the case's position
  Event<Prize, Vector3> ClaimRewards;  // also carries the button's position

  Ref<GoldenCasesPaymentButtonView> Payment{"_paymentButtonView"};
  Ref<GoldenCasesRevealView> Reveal{"_revealView"};
  Ref<GoldenCaseTopBarView> TopBar{"_topBarView"};
  Ref<GoldenCasesAnimationManager> Animations{"_animationManager"};
  Ref<GoldenCasesSoundManager> Sounds{"_soundManager"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<widgets::VerboseTimer> CountdownTimer{"_countdownTimer"};
  RefList<GoldenCaseItem> Cases{"_goldenCases"};
  Ref<GoldenCasesCoinPiles> CoinPiles{"_coinPiles"};

  void Initialize() override;

  // Fills the board.
  void Configure(GoldenCasesViewModel model);
  // Gives the cases the values that their prizes have in the new stage.
  void UpdateView(GoldenCasesViewModel model);
  // The button stays off while the stage is not on sale.
  void SetPurchaseButtonInteractable(bool isInteractable);
  void UpdateCountdownTimer(TimeSpan timeLeft);
  void EnableCaseSelection();
  void RevealReward(GoldenCaseItemRank rank, Prize prize);
  // The picked case shows what was won.
  void SwapSelectedCaseWithCaseWon(int position, const rewards::IUncollectedReward& prize);
  void PlayClaimSound() { Sounds->PlaySound(Sounds->ClaimPressed); }

  Task<> OpenAllCases(CancellationToken token);
  Task<> CloseAllCases(CancellationToken token) { return Animations->CloseAllCases(token); }
  Task<> ShuffleGoldenCases(CancellationToken token);
  // For a stage that was bought earlier.
  Task<> PlayCaseSelectionFlow(CancellationToken token);
  Task<> FadeAllCases(int position, CancellationToken token);
  Task<> CloseRevealViewAfterRewardCollection(CancellationToken token);
  // Prepares the next stage after the case at this position was won.
  Task<> RefillCases(Prize prize, int position, CancellationToken token);
  // The same after a prize that was won earlier.
  Task<> ResetRoundAfterReveal(CancellationToken token);

 private:
  void SetState(GoldenCaseViewState state);
  void UpdateSubviews();
  void PopulateGoldenCases();
  void SetCasesInteractable(bool areInteractable);
  void SwapCases(GoldenCaseItem& one, GoldenCaseItem& other);
  Task<> ConvertLowestCaseToJackpot(CancellationToken token);

  void OnCaseSelected(int id);
  void OnPurchaseButtonClicked();

  GoldenCaseViewState _state = GoldenCaseViewState::PurchaseFirst;
  GoldenCasesViewModel _model;
};

}  // namespace qs::golden_cases
