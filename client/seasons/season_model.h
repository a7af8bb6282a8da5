#pragma once

#include <memory>

#include "base/collections/bindable_property.h"
#include "base/time.h"

namespace qs::seasons {

// One season.
class ISeasonInfo {
 public:
  virtual ~ISeasonInfo() = default;

  virtual bool IsSpinLocked() const = 0;  // nobody plays while the seasons change
  virtual bool IsPopUpSeen() const = 0;   // the screen that tells of its start
};

// The season that is running.
class ISeasonModel {
 public:
  virtual ~ISeasonModel() = default;

  Event<> SeasonUpdated;
  Event<> SeasonResetHappened;

  // None until the backend has answered.
  virtual collections::IBindableProperty<std::shared_ptr<ISeasonInfo>>& CurrentSeason() = 0;
  virtual collections::IBindableProperty<DateTime>& EndOfSeasonTime() = 0;
  // The client has closed it already.
  virtual collections::IMutableBindableProperty<bool>& SeasonAlreadyEnded() = 0;
};

}  // namespace qs::seasons
