#pragma once

#include "base/event.h"

namespace qs::seasons {

// The season that runs now.
class ISeasonModel {
 public:
  virtual ~ISeasonModel() = default;

  Event<> SeasonUpdated;
  Event<> SeasonResetHappened;
};

}  // namespace qs::seasons
