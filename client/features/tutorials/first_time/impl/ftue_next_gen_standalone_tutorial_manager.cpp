/*
 * Opens the introductions that stand apart from the first journey. The inbox popup comes on
 * request, the season's views come when the tab changes. An introduction needs an open journey and
 * the loaded templates, and it is marked as completed on the client at once.
 */
#include "client/features/tutorials/first_time/impl/ftue_next_gen_standalone_tutorial_manager.h"

#include "client/features/inbox/crm_inbox_model.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {

using seasons::SeasonsViewState;
using views::ViewDefinitions;

void FtueNextGenStandaloneTutorialManager::Initialize() {
  FtueNextGenBaseTutorialManager::Initialize();
  _seasons.CurrentStateActive().OnChange += {this, &FtueNextGenStandaloneTutorialManager::OnSeasonsTabChanged};
}

bool FtueNextGenStandaloneTutorialManager::IsTutorialActive() const {
  using enum FtueNextGenTutorialType;
  // Tutorial names one journey at a time, so both tabs are asked for by their own types.
  return !Ftue.IsCompleted(SeasonalTiers) || !Ftue.IsCompleted(MissionsHub) ||
         FtueNextGenBaseTutorialManager::IsTutorialActive();
}

bool FtueNextGenStandaloneTutorialManager::TryIntroduceInbox() {
  constexpr auto kInbox = FtueNextGenTutorialType::CrmInbox;
  if (!Ftue.IsCompleted(FtueNextGenTutorialType::FirstAppOpening) || Ftue.IsCompleted(kInbox)) return false;
  if (!IsBundleAvailable() || !_inbox.IsCrmInboxAvailable()) return false;
  // The journey moves on when the popup opens, whatever the player does with it.
  Ftue.AdvanceJourney(kInbox);
  Ftue.SetCompleted(kInbox);
  ViewManager.OpenView(ViewDefinitions::FtueNextGenCrmInboxView);
  return true;
}

void FtueNextGenStandaloneTutorialManager::OnSeasonsTabChanged(SeasonsViewState tab) {
  if (tab == SeasonsViewState::None) return;
  if (tab == SeasonsViewState::Rewards)
    return Introduce(FtueNextGenTutorialType::SeasonalTiers, TutorialEvent::Rewards);
  // Other tabs than Rewards count as missions too, for example Leaderboard.
  Introduce(FtueNextGenTutorialType::MissionsHub, TutorialEvent::Missions);
}

void FtueNextGenStandaloneTutorialManager::Introduce(FtueNextGenTutorialType tutorial, TutorialEvent event) {
  if (Ftue.IsCompleted(tutorial) || !IsBundleAvailable()) return;
  // OpenJourneyView isn't told the journey, so Tutorial must name it before the view opens.
  Tutorial = tutorial;
  OpenJourneyView(ViewDefinitions::FtueNextGenStandaloneTutorialJourneyView, event);
  Ftue.SetCompleted(tutorial);
}

}  // namespace qs::tutorials
