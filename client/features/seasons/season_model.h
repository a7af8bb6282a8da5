#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/collections/bindable_property.h"
#include "base/time.h"
#include "client/features/seasons/seasons_view_state.h"

namespace qs::seasons {

// One season.
class ISeasonInfo {
 public:
  virtual ~ISeasonInfo() = default;

  virtual const std::string& Name() const = 0;
  virtual bool IsSpinLocked() const = 0;  // spins are locked during the season change
  virtual bool IsPopUpSeen() const = 0;   // whether the player saw the new-season screen
  // The points that are shown while ISeasonModel::ShouldOverrideBalance is true.
  virtual collections::IMutableBindableProperty<std::int64_t>& OverrideZarnelBalance() = 0;
};

// The season that is running.
class ISeasonModel {
 public:
  virtual ~ISeasonModel() = default;

  Event<> SeasonUpdated;
  Event<> SeasonResetHappened;

  // Null until the backend has responded.
  virtual collections::IBindableProperty<std::shared_ptr<ISeasonInfo>>& CurrentSeason() = 0;
  virtual collections::IBindableProperty<DateTime>& EndOfSeasonTime() = 0;
  // Whether the client has already closed the season.
  virtual collections::IMutableBindableProperty<bool>& SeasonAlreadyEnded() = 0;
  // Whether the season's own Zarnel balance is shown in place of the wallet's.
  virtual collections::IMutableBindableProperty<bool>& ShouldOverrideBalance() = 0;
  // The tab that the seasons screen shows.
  virtual collections::IBindableProperty<SeasonsViewState>& CurrentStateActive() = 0;
};

}  // namespace qs::seasons
