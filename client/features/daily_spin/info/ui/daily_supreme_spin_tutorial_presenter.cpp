/*
 * Sets up the tutorial popup once, then turns its page and close events into analytics. Initialize
 * finds out whether odds exist, and both handlers branch on that stored result. SetPayload has to
 * come before Initialize, which already reads the trigger flag to choose its first log entry.
 */
#include "client/features/daily_spin/info/ui/daily_supreme_spin_tutorial_presenter.h"

#include "client/features/daily_spin/daily_spin_tutorials.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"

namespace qs::daily_spin {

void DailySupremeSpinTutorialPresenter::Initialize() {
  View().StepChanged += {this, &DailySupremeSpinTutorialPresenter::OnStepChanged};
  View().CloseClicked += {this, &DailySupremeSpinTutorialPresenter::OnCloseButtonClicked};
  View().ConfigureCardsPage(_model.IsMultiplierPurchaseAvailable(), _extraTiers.IsFeatureEnabled());

  // An empty result means that there are no odds, so the second page stays hidden.
  const auto odds = _tutorial.TryGetSupremeSpinTutorialConfiguration();
  _isSupremeTutorial = odds.has_value();
  if (odds) {
    View().ConfigureMultiplierPage(*odds);
    _analytics.LogSupremeSpinInfoButtonDisplayed(_currentStepIndex);
  } else if (_tutorialTriggered) {
    _analytics.LogDailySpinTutorialDisplayed(_currentStepIndex);
  } else {
    _analytics.LogDailySpinInfoButtonDisplayed(_currentStepIndex);
  }
}

void DailySupremeSpinTutorialPresenter::OnStepChanged(int page) {
  _currentStepIndex = page;
  if (_isSupremeTutorial) {
    _analytics.LogSupremeSpinInfoButtonDisplayed(page);
  } else {
    _analytics.LogDailySpinInfoButtonDisplayed(page);
  }
}

void DailySupremeSpinTutorialPresenter::OnCloseButtonClicked() {
  // Claiming needs both a triggered tutorial and the absence of the odds page; otherwise closing
  // only logs.
  if (_tutorialTriggered && !_isSupremeTutorial) Spawn(_tutorial.Claim());
  _analytics.LogDailySpinTutorialClosed(_currentStepIndex);
  CloseView();
}

}  // namespace qs::daily_spin
