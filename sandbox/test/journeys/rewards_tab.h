/*
 * Gives journeys a way into the rewards tab of the seasons screen and out of it, and access to its
 * rows. Opening and closing both return after the screen has followed, so a test can tap right
 * away.
 */
#pragma once

#include "client/features/zarnel/tiers/rewards_view.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {

// Opens the rewards tab of the seasons screen:
//
//   StartToLobby();
//   OpenRewardsTab();
//   Tap("CollectAll");
class RewardsTabJourney : public Journey {
 protected:
  void OpenRewardsTab() {
    Tap("RewardsButton");
    WaitForRewardsTab();
  }
  void WaitForRewardsTab() {
    _stage.WaitForView(*views::ViewDefinitions::SeasonViewMissionHub);
    // The screen can be open before the tab has its content; the footer is taken as the sign that
    // it has been built.
    _stage.WaitUntil([this] { return Tab().Owner().GetInChildren<zarnel::RewardsFooterView>() != nullptr; });
    _stage.Wait(1);
  }
  void CloseRewardsTab() {
    Tap("SeasonView_MissionHub/Close");
    _stage.WaitUntil([this] { return !_stage.IsOpen(*views::ViewDefinitions::SeasonViewMissionHub); });
  }

  // Looked up anew at each call. Don't keep the reference once the tab is closed.
  zarnel::RewardsView& Tab() { return *_stage.Find("Tabs/RewardsView").Get<zarnel::RewardsView>(); }
  // The row of the milestone at these points: Tap({Row("500"), "Collect"}).
  GameObject& Row(const std::string& points) {
    // Compares the end of the label, and the first match wins: "500" would also fit a label ending
    // in "1,500". Pass enough digits to be unambiguous. Without a match it throws, so the test
    // fails here rather than at a later tap.
    for (const auto* each : Tab().Owner().GetAllInChildren<zarnel::RewardItemView>()) {
      if (each->AmountZarnelUnlockLabel->GetText().ends_with(points)) return each->Owner();
    }
    throw Exception("The ladder has no milestone at " + points);
  }
};

}  // namespace qs::sandbox
