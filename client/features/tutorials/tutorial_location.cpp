/*
 * Turns the current screen into the name that tutorial analytics use, taken from the game session
 * or from a fixed table.
 */
#include "client/features/tutorials/tutorial_location.h"

#include <map>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/slots/current_game_session.h"

namespace qs::tutorials {

using app::UIState;

namespace {

// The names of screens in analytics.
const std::map<UIState, std::string> ScreenToLocationString{{UIState::Missions, "missionsview"},
                                                            {UIState::Rewards, "rewardsview"},
                                                            {UIState::ZarnelHeadStart, "zarnelheadstartview"},
                                                            {UIState::SeasonNew, "newseasonview"},
                                                            {UIState::Lobby, "lobby"}};

}  // namespace

std::string TutorialLocation(const app::IUIStateModel& uiState, const slots::ICurrentGameSession& session) {
  const UIState location = uiState.Location();
  // Comes before the table because a game's name depends on the session, which no other screen
  // needs.
  if (location == UIState::Game) return slots::GetAnalyticsGameName(session);
  // The table is const, so operator[] is not available; find also tells a missing screen from a
  // named one.
  const auto found = ScreenToLocationString.find(location);
  if (found != ScreenToLocationString.end()) return found->second;
  Log::Warn(nullptr, "Tutorial can't be logged because state model is in an unexpected location: {0}",
            EnumName(location));
  return {};
}

}  // namespace qs::tutorials
