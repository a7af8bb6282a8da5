/*
 * Passes banks and contributions on to the widget of the matching type, and relays clicks on the
 * button as an event. The list of widgets is set up during static initialisation, with one entry
 * for each type in kBanks.
 */
#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widgets_view.h"

#include "api/piggy_banks/records.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

// The order fixes the index of each widget: 0 is Coins, 1 is Zarnel and 2 is Gems. The tests rely
// on Coins being first.
constexpr ContributionType kBanks[] = {ContributionType::Coins, ContributionType::Zarnel, ContributionType::Gems};

// The && applies the second step only if the first returned true. The count comes from kBanks, so
// a type added there gets its own entry.
[[maybe_unused]] const bool kHasEachBank =
    AmendSkeleton<PiggyBankTopBarWidgetsView>("_widgets", {.Count = std::size(kBanks)}) &&
    FinishSkeleton<PiggyBankTopBarWidgetsView>([](PiggyBankTopBarWidgetsView& view) {
      for (std::size_t i = 0; i < view.Widgets.size(); ++i) view.Widgets[i].ContributionType = kBanks[i];
    });

}  // namespace

void PiggyBankTopBarWidgetsView::Initialize() {
  WidgetButton->Clicked += {this, [this] { WidgetButtonPressed(); }};
}

void PiggyBankTopBarWidgetsView::SetWidgetStatus(bool isInteractable) {
  // The button stops taking input and the tint changes with it, so both have to be set together.
  WidgetButton->Interactable = isInteractable;
  if (isInteractable) {
    Tint->DefaultTint();
  } else {
    Tint->Tint();
  }
}

void PiggyBankTopBarWidgetsView::SetPiggyBanks(const std::vector<std::shared_ptr<IPiggyBank>>& banks) {
  for (const auto& each : banks) {
    if (auto* widget = WidgetOf(each->ContributionType())) widget->Initialise(each, Icons.Get());
  }
}

void PiggyBankTopBarWidgetsView::ShowProgress(const PiggyBankProgress& progress) {
  if (auto* widget = WidgetOf(progress.ContributionType)) widget->ShowProgress(progress.ShouldContributionOverflow);
}

// Returns the first match, or null for a type without an entry, such as Unknown. Callers must
// check for null.
PiggyBankTopBarWidgetView* PiggyBankTopBarWidgetsView::WidgetOf(ContributionType type) const {
  for (const auto& each : Widgets) {
    if (each->ContributionType == type) return each->Widget.Get();
  }
  return nullptr;
}

}  // namespace qs::piggybank
