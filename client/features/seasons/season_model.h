#pragma once

#include <memory>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "client/features/seasons/season_info.h"
#include "client/features/seasons/seasons_view_state.h"

namespace qs::seasons {

// The season that is running.
class ISeasonModel {
 public:
  virtual ~ISeasonModel() = default;

  Event<> SeasonUpdated;
  Event<> SeasonResetHappened;  // the player has entered a new season

  // The tab that the seasons screen shows.
  virtual collections::IBindableProperty<SeasonsViewState>& CurrentStateActive() = 0;
  virtual void SetCurrentState(SeasonsViewState state) = 0;
  // Null until the backend has responded.
  virtual collections::IBindableProperty<std::shared_ptr<SeasonInfo>>& CurrentSeason() = 0;
  virtual collections::IBindableProperty<DateTime>& EndOfSeasonTime() = 0;
  // If true, the season was over when the backend reported it, so no popup announces its end.
  virtual collections::IMutableBindableProperty<bool>& SeasonAlreadyEnded() = 0;
  // Whether the season's own Zarnel balance is shown in place of the wallet's.
  virtual collections::IMutableBindableProperty<bool>& ShouldOverrideBalance() = 0;
  // Whether the backend credited rewards of the previous season by itself. Stays true after the player has seen them.
  virtual bool HasUncollectedRewards() const = 0;

  // Enters the new season.
  virtual Task<> UpdateSeason() = 0;
  virtual Task<> SendSetSeasonPopUpSeen() = 0;
};

}  // namespace qs::seasons
