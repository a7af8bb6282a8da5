#pragma once

#include "client/features/daily_spin/info/ui/supreme_spin_odds_info_container.h"
#include "client/features/daily_spin/supreme_spin_tutorial_configuration.h"
#include "client/gui/views/closable_view.h"

namespace qs::daily_spin {

// Explains the wheels on a page of cards. A second page lists the odds of the supreme wheel once it was on offer. The
// template holds the pages in a ScrollablePagesMainView, which it disables.
class DailySupremeSpinTutorialView final : public views::BaseClosableView {
 public:
  static constexpr int DefaultStepIndex = 1;
  static constexpr int MultiplierStepIndex = 2;

  Event<int> StepChanged;  // with the page that the player turns to

  RefList<GameObject> HiddenOnFirstStepObjects{"_hiddenOnFirstStepObjects"};  // shown only if there is a second page
  Ref<GameObject> MultiplierCard{"_multiplierCard"};
  Ref<SupremeSpinOddsInfoContainer> Odds{"_supremeSpinOddsInfoContainer"};
  Ref<Button> PrevButton{"_prevButton"};
  Ref<Button> NextButton{"_nextButton"};

  void Initialize() override;

  // Both forms of the tier ladder show the same cards.
  void ConfigureCardsPage(bool isMultiplierPurchaseAvailable, bool isExtraTierAvailable);
  // Adds the second page. Call it once.
  void ConfigureMultiplierPage(const SupremeSpinTutorialConfiguration& configuration);

 private:
  void OnPrevClicked() { StepChanged(DefaultStepIndex); }
  void OnNextClicked() { StepChanged(MultiplierStepIndex); }
};

}  // namespace qs::daily_spin
