/*
 * Declares the button with its row of bank pictures. The presenter sets visibility, status and
 * banks, and hands over contributions. The view finds the right widget by contribution type and
 * reports presses through an event.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widget_view.h"
#include "client/gui/effects/components/tint_manager.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::piggybank {

struct PiggyBankProgress;

// Ties a widget to the type it stands for. Lookups compare this type, so it should be unique
// within the list.
struct PiggyBankTopBarWidgetViewPair {
  Setting<api::piggy_banks::ContributionType> ContributionType{"_contributionType"};
  Ref<PiggyBankTopBarWidgetView> Widget{"_widget"};
};

// The button of the piggy banks, with a picture of each.
class PiggyBankTopBarWidgetsView final : public views::SubView {
 public:
  Event<> WidgetButtonPressed;

  Ref<Button> WidgetButton{"_widgetButton"};
  Asset<PiggyBanksIconSource> Icons{"_piggyBanksIconSource"};
  Ref<effects::TintManager> Tint{"_tintManager"};
  RecordList<PiggyBankTopBarWidgetViewPair> Widgets{"_widgets"};

  void Initialize() override;

  // Deactivates the whole object, which also ends running animations. Contributions shown while it
  // is inactive are lost.
  void SetWidgetVisibility(bool isVisible) { Owner().SetActive(isVisible); }
  void SetWidgetStatus(bool isInteractable);
  // Skips the banks that have no picture here.
  void SetPiggyBanks(const std::vector<std::shared_ptr<IPiggyBank>>& banks);
  void ShowProgress(const PiggyBankProgress& progress);

 private:
  PiggyBankTopBarWidgetView* WidgetOf(api::piggy_banks::ContributionType type) const;
};

}  // namespace qs::piggybank
