#pragma once

#include "base/collections/bindable_property.h"
#include "base/event.h"

namespace qs::collectables {

// Knows when the season is over, and whether the player was told so.
class ICollectablesSeasonEndModel {
 public:
  virtual ~ICollectablesSeasonEndModel() = default;

  Event<> OnSeasonEnd;

  virtual bool SeasonEnded() const = 0;
  // Whether the popup about the end can be shown: its pictures are loaded, and the player has not seen it.
  virtual collections::IBindableProperty<bool>& IsAssetsAvailableAndCanShowSeasonEndPopUp() = 0;
  virtual void SetSeasonEndPopUpSeen() = 0;
  // For a backend without a season. Loads the pictures of the one that has ended, if the player was not told yet.
  virtual void CheckSeasonEnd() = 0;
};

}  // namespace qs::collectables
