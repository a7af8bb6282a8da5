/*
 * Fills the hub's panel with the sorted charms and makes sure that one is selected as soon as
 * there are any. A catalogue that arrives later is shown the same way but leaves an existing
 * selection alone.
 */
#include "client/features/charms/hub/ui/charms_hub_charms_panel_presenter.h"

#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"

namespace qs::charms {

using tutorials::TutorialEvent;

void CharmsHubCharmsPanelPresenter::Initialize() {
  CharmsPanelPresenter::Initialize();
  View().SetupFilters(_charms.Categories());
  const CharmList charms = SortEligibleCharms(_charms.Charms(), true);
  if (charms.empty()) return;
  // Comes before ShowCharms, which passes the selection on to the icons.
  _selected.SetCharmSelected(charms.front());
  ShowCharms(charms);
  SetupCharmsTutorial();
}

void CharmsHubCharmsPanelPresenter::ShowCharms(const CharmList& charms) {
  View().SetupCharmsIcons(charms, _charms.ActiveCharm(), _selected.SelectedCharm().Value());
  // Needs the icons that the line above sets up.
  ShowCooldowns();
}

void CharmsHubCharmsPanelPresenter::OnCharmsReceived() {
  const CharmList charms = SortEligibleCharms(_charms.Charms(), true);
  if (!_selected.SelectedCharm().Value() && !charms.empty()) _selected.SetCharmSelected(charms.front());
  ShowCharms(charms);
}

void CharmsHubCharmsPanelPresenter::SetupCharmsTutorial() {
  if (_tutorial.ShouldOpenResumptionPopup()) return _tutorial.OpenResumptionPopup();
  // Marks the first icon before the tutorial that points at it can start.
  View().SetupTutorialIcon();
  _tutorial.TryStartTutorial(
      {TutorialEvent::CharmsWelcomePopup, TutorialEvent::CharmsSummonUnlock, TutorialEvent::CharmsDisplayOwned});
}

}  // namespace qs::charms
