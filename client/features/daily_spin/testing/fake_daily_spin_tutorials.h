/*
 * Plays the tutorials of the daily wheel and the respin for tests. One switch, IsDue, answers the
 * questions about the journey, and the calls that would move it on are merely noted in Calls. The
 * two classes at the end add what each tutorial has beyond the shared part.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/daily_spin/daily_spin_tutorials.h"

namespace qs::daily_spin {

// A journey whose state the test sets. At first the player has completed it.
template <class Tutorial>
class FakeJourneysTutorial : public Tutorial {
 public:
  bool IsDue = false;
  std::vector<std::string> Calls;  // "Claim"

  bool ShouldShowTutorial() const override { return IsDue; }
  bool ShouldShowNoFlagTutorial() const override { return IsDue; }
  bool HasNoActiveJourney() const override { return !IsDue; }
  // Showing a step does not use it up: the result stays true until the test resets IsDue.
  bool ShowTutorialStep() override {
    Calls.push_back("ShowTutorialStep");
    return IsDue;
  }
  void ShowAndAdvanceTutorialStep() override { Calls.push_back("ShowAndAdvanceTutorialStep"); }
  // The task is already complete when it is returned, so a caller continues without waiting.
  Task<> Claim() override {
    Calls.push_back("Claim");
    return Task<>::FromResult();
  }
  void EndTutorial() override { Calls.push_back("EndTutorial"); }
};

class FakeDailySupremeSpinTutorial : public FakeJourneysTutorial<IDailySupremeSpinTutorial> {
 public:
  std::optional<SupremeSpinTutorialConfiguration> Odds;

  void ShowDailyTutorialIfIsFirstTime() override { Calls.push_back("ShowDailyTutorialIfIsFirstTime"); }
  // Leaves no entry in Calls. A test sees the reset by Odds being empty.
  void ResetTutorialConfiguration() override { Odds.reset(); }
  std::optional<SupremeSpinTutorialConfiguration> TryGetSupremeSpinTutorialConfiguration() const override {
    return Odds;
  }
};

class FakeDailyRespinTutorial : public FakeJourneysTutorial<IDailyRespinTutorial> {
 public:
  void AdvanceRespinTooltip() override { Calls.push_back("AdvanceRespinTooltip"); }
};

}  // namespace qs::daily_spin
