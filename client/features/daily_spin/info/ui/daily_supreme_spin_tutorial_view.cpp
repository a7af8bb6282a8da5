/*
 * Builds the popup with its second page hidden and reveals that page once odds are supplied. The
 * arrow buttons only raise StepChanged.
 */
#include "client/features/daily_spin/info/ui/daily_supreme_spin_tutorial_view.h"

#include "client/gui/widgets/scrollable_pages_main_view.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

[[maybe_unused]] const bool kHasTutorialSkeleton =
    FinishSkeleton<DailySupremeSpinTutorialView>([](DailySupremeSpinTutorialView& view) {
      for (const auto& each : view.HiddenOnFirstStepObjects) each->SetActive(false);
      // The odds sit under the first hidden object, so they appear and vanish together with it.
      view.Odds->Owner().SetParent(view.HiddenOnFirstStepObjects[0].Get());
    });

}  // namespace

void DailySupremeSpinTutorialView::Initialize() {
  BaseClosableView::Initialize();
  PrevButton->Clicked += {this, &DailySupremeSpinTutorialView::OnPrevClicked};
  NextButton->Clicked += {this, &DailySupremeSpinTutorialView::OnNextClicked};
}

void DailySupremeSpinTutorialView::ConfigureCardsPage(bool isMultiplierPurchaseAvailable, bool) {
  MultiplierCard->SetActive(isMultiplierPurchaseAvailable);
}

void DailySupremeSpinTutorialView::ConfigureMultiplierPage(const SupremeSpinTutorialConfiguration& configuration) {
  for (const auto& each : HiddenOnFirstStepObjects) each->SetActive(true);
  // Paging starts disabled in the template; a template without the pager just skips this.
  if (auto* pages = Owner().Get<widgets::ScrollablePagesMainView>()) pages->SetEnabled(true);
  // The table appends rows, so a second call would list the odds twice.
  Odds->ConfigureTable(configuration.MultiplierProbabilities);
}

}  // namespace qs::daily_spin
