#pragma once

#include <map>
#include <memory>
#include <string>

#include "api/journeys/forward.h"
#include "client/core/app/base_feature_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/startup_tutorial.h"

namespace qs::app {
class ICatchUp;
}

namespace qs::tutorials {

class IJourneysModel;

// The tutorials of the first-time experience. The backend keeps a journey for each of them.
enum class FtueNextGenTutorialType { FirstAppOpening, OutOfCoins, SeasonalTiers, CrmInbox, MissionsHub, BonusReady };

// How far a new player has come.
class FtueNextGenModel final : public app::BaseFeatureModel<IFtueNextGenModel>, public IStartupTutorial {
 public:
  using Interfaces = TypeList<IFtueNextGenModel, FtueNextGenModel, IStartupTutorial>;

  FtueNextGenModel() : BaseFeatureModel("ftue_nextgen") {}
  void Reset() override { _areCompleted.clear(); }
  void Startup() override;

  static const std::string& JourneyNameOf(FtueNextGenTutorialType tutorial);
  // Returns null if the player has no such journey.
  std::shared_ptr<api::journeys::IJourney> GetJourney(FtueNextGenTutorialType tutorial) const;
  // The step's rewards are counted at once, because nothing on the screen presents them.
  void AdvanceJourney(FtueNextGenTutorialType tutorial);
  // Also true if the player has no such journey, or if it has no such step.
  bool IsStepCompleted(FtueNextGenTutorialType tutorial, const std::string& step) const;

  // A tutorial also counts as completed without a journey, and before Startup.
  bool IsCompleted(FtueNextGenTutorialType tutorial) const;
  // Keeps the tutorial from showing again before the backend has confirmed its end.
  void SetCompleted(FtueNextGenTutorialType tutorial) { _areCompleted[tutorial] = true; }
  bool AreAllCompleted() const;

 private:
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  IJourneysModel& _journeys = Inject<IJourneysModel>();
  std::map<FtueNextGenTutorialType, bool> _areCompleted;
};

}  // namespace qs::tutorials
