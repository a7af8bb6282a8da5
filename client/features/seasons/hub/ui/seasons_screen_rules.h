#pragma once

#include <cstdint>
#include <optional>

#include "base/time.h"
#include "client/core/app/ui_state.h"
#include "client/features/seasons/seasons_view_state.h"

namespace qs::rewards {
struct RewardTier;
}

namespace qs::seasons {

struct SeasonInfo;

// The tab for the state that the screen is opened with; None if it has none.
SeasonsViewState GetTab(app::UIState state);

// How far the player is on the way to the next tier, from 0 to 1.
float GetProgressToNextTier(const rewards::RewardTier& tier, std::int64_t zarnelBalance);

// The time until the season ends; nullopt while it is locked between its end and the next season.
std::optional<TimeSpan> GetTimeLeft(const SeasonInfo& season, DateTime now);

}  // namespace qs::seasons
