#pragma once

#include "client/features/tutorials/journeys_tutorial.h"

namespace qs::golden_cases {

// Explains the game when the player first opens it.
class GoldenCasesTutorial final : public tutorials::JourneysTutorial {
 public:
  using Interfaces = TypeList<tutorials::IStartupTutorial>;

  GoldenCasesTutorial();

 private:
  enum Step { TutorialIntroduction };

  std::optional<tutorials::JourneysTutorialViewModel> TryGetPayloadOfCurrentStep(const Rewards&) const override;
};

}  // namespace qs::golden_cases
