/*
 * Declares the manager of the wildcard tutorial, built on the common journeys manager. It supplies
 * the journey name, the events it handles and the way to open each of them, while the base class
 * drives the sequence.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"

namespace qs::collectables {

class ICollectablesWildCardsRewardsModel;
class IWildcardsModel;

class WildCardJourneysTutorialManager final : public tutorials::JourneysTutorialManagerBase,
                                              public IWildCardJourneysTutorialManager {
 public:
  using Interfaces =
      TypeList<IWildCardJourneysTutorialManager, tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  void Reset() override;
  void Startup() override;
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override;
  void OpenExpectedTutorial() override;
  void ShowObtainedWildCards();

  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  ICollectablesWildCardsRewardsModel& _rewards = Inject<ICollectablesWildCardsRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // A member and no temporary, since TutorialJourneyName returns a reference to it.
  const std::string _name = "wild_card_ftue_journey";
  // Set once the step's rewards are in the rewards model, and cleared by Reset.
  bool _areRewardsAdded = false;
};

}  // namespace qs::collectables
