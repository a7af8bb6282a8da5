/*
 * Declares the presenter that decides when the top bar shows its banks and their contributions.
 * Initialize subscribes to the models, and the private methods are the handlers and the checks
 * they share.
 */
#pragma once

#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widgets_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// References are all the class holds of these, so declarations are enough here and the source file
// includes the definitions.
class ITopbarModel;
class IUIStateModel;
}  // namespace qs::app

namespace qs::piggybank {

class IOpenPiggyBankCommand;
class IPiggyBankContributionProgressModel;

// Shows contributions to the piggy banks only while nothing covers the bar.
class PiggyBankTopBarWidgetsPresenter final : public views::BasePresenter<PiggyBankTopBarWidgetsView> {
 public:
  // Tests that open the bar with banks must wait longer than this before they expect icons or
  // contributions.
  static constexpr float UpdateWidgetsDelayAfterInitialise = 0.55f;  // seconds

  void Initialize() override;

 private:
  Task<> UpdateWidgetsLater();
  void UpdateWidgets();
  void ShowPendingProgress();
  void OnProgressAdded(api::piggy_banks::ContributionType type);
  bool CanShowProgress() const;
  void ShowProgressOf(api::piggy_banks::ContributionType type);

  IPiggyBankModel& _piggyBanks = Inject<IPiggyBankModel>();
  IPiggyBankContributionProgressModel& _progress = Inject<IPiggyBankContributionProgressModel>();
  IOpenPiggyBankCommand& _open = Inject<IOpenPiggyBankCommand>();
  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  // True while UpdateWidgetsLater waits, which holds back contributions whatever the layer is.
  bool _isUpdateDelayed = false;
};

}  // namespace qs::piggybank
