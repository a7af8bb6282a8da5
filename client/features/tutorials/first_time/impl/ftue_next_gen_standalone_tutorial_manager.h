#pragma once

#include <vector>

#include "client/features/seasons/seasons_view_state.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"

namespace qs::inbox {
class ICrmInboxModel;
}
namespace qs::seasons {
class ISeasonModel;
}

namespace qs::tutorials {

// Introduces the inbox, the season's rewards and the missions, each once. Its journey is that of the tab which it has
// introduced last.
class FtueNextGenStandaloneTutorialManager final : public FtueNextGenBaseTutorialManager {
 public:
  using Interfaces = TypeList<FtueNextGenStandaloneTutorialManager, IJourneysTutorialManagerBase, IStartupTutorial>;

  FtueNextGenStandaloneTutorialManager() : FtueNextGenBaseTutorialManager(FtueNextGenTutorialType::FirstAppOpening) {}
  void Initialize() override;
  // Also while a tab has still to be introduced: its screen then looks for what the introduction points to.
  bool IsTutorialActive() const override;

  // Not before the player knows the games.
  bool TryIntroduceInbox();

 private:
  std::vector<TutorialEvent> TutorialEvents() const override { return {}; }
  void OpenExpectedTutorial() override {}

  void OnSeasonsTabChanged(seasons::SeasonsViewState tab);
  void Introduce(FtueNextGenTutorialType tutorial, TutorialEvent event);

  inbox::ICrmInboxModel& _inbox = Inject<inbox::ICrmInboxModel>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
};

}  // namespace qs::tutorials
