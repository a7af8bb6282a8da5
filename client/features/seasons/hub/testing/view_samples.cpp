/*
 * Adds the three layouts of the seasons screen to the view samples, each with a payload that names
 * the tab to open.
 */
#include "client/core/app/ui_state.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {
namespace {

using app::UIState;
using views::ViewDefinitions;

bool AddSeasonsSample(const views::CataloguedView& view, UIState tab) {
  return views::ViewSample::Add(view, {.Payload = [tab] { return views::Payload(app::OpenStatePayload{tab}); }});
}

// The constant exists for the calls that initialise it; if one returns false, the later ones are
// skipped.
[[maybe_unused]] const bool kSeasonsScreensAreAdded =
    AddSeasonsSample(ViewDefinitions::SeasonView, UIState::Missions) &&
    AddSeasonsSample(ViewDefinitions::SeasonViewMissionHub, UIState::Rewards) &&
    AddSeasonsSample(ViewDefinitions::SeasonViewV2, UIState::Leaderboard);

}  // namespace
}  // namespace qs::seasons
