#pragma once

#include "base/collections/bindable_property.h"

namespace qs::starscapes {

// What the lobby needs to know of the star map.
class IStarscapesOverviewModel {
 public:
  virtual ~IStarscapesOverviewModel() = default;
  // Whether the player has enough gems for a planet.
  virtual collections::IBindableProperty<bool>& AreGemsSufficient() = 0;
};

}  // namespace qs::starscapes
