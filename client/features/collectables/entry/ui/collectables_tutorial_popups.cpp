/*
 * Hooks up the buttons of four tutorial popups and fits their content to the features that are
 * enabled. The close buttons only close the popup, while the confirm button and the trophy button
 * also lead on to another screen. Only the welcome popup records here that it was seen.
 */
#include "client/features/collectables/entry/ui/collectables_tutorial_popups.h"

#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using tutorials::TutorialEvent;

void CollectablesWelcomeTutorialPopupPresenter::Initialize() {
  // Two models keep a mark for the same event, so both are told. It happens on opening, so the
  // popup counts as seen whichever way the player leaves it.
  _tutorialsV3.SetCollectablesTutorialSeenFlag(TutorialEvent::CollectablesWelcome);
  _tutorials.SetTutorialEventIsSeen(TutorialEvent::CollectablesWelcome);
  View().CloseClicked += {this, &CollectablesWelcomeTutorialPopupPresenter::CloseView};
  View().ConfirmButton->Clicked += {this, &CollectablesWelcomeTutorialPopupPresenter::OnConfirmButtonClicked};
}

void CollectablesWelcomeTutorialPopupPresenter::OnConfirmButtonClicked() {
  CloseView();
  _openCollectables.Execute(/*shouldShowLoadingScreen=*/true, "");
}

void CollectablesMainTutorialPopupPresenter::Initialize() {
  View().CloseClicked += {this, &CollectablesMainTutorialPopupPresenter::CloseView};
  View().Pages->SetPrestigeTutorialCardAvailability(_prestige.IsPrestigeEnabled());
  // Without the wildcard feature this deletes the last page, so a second call would take away a
  // page that is still needed.
  View().Pages->SetWildCardInfoPageAvailability(_wildcards.IsFeatureEnabled());
}

void CollectablesTrophiesTutorialPopupPresenter::Initialize() {
  // The back key is let through, so the player can leave without the close button.
  IgnoreBackButton = false;
  View().CloseClicked += {this, &CollectablesTrophiesTutorialPopupPresenter::CloseView};
}

void CollectablesTrophiesIntroPopupPresenter::Initialize() {
  IgnoreBackButton = false;
  View().CloseClicked += {this, &CollectablesTrophiesIntroPopupPresenter::CloseView};
  View().TrophyButton->Clicked += {this, &CollectablesTrophiesIntroPopupPresenter::OnTrophyButtonClicked};
}

void CollectablesTrophiesIntroPopupPresenter::OnTrophyButtonClicked() {
  // The trophies are opened while this popup is still there, the reverse of the order in the
  // welcome popup.
  _viewManager.OpenView(views::ViewDefinitions::CollectablesTrophiesView);
  CloseView();
}

}  // namespace qs::collectables
