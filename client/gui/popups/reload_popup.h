#pragma once

#include <string>
#include <utility>

#include "base/callback.h"

namespace qs::popups {

// The texts, by their keys, of a popup for data that did not load.
struct GenericReloadPopupConfiguration {
  std::string Title;
  std::string Description;
  std::string ButtonText;
  std::string Uid;  // shown as it is
};

// What the popup is opened with: what its button does, and its texts.
using ReloadPopupPayload = std::pair<Action, GenericReloadPopupConfiguration>;

// A feature writes the id of its error into its own before it opens the popup.
struct GenericReloadPopupConfigurations {
  static GenericReloadPopupConfiguration SectorDataConfiguration;
  static GenericReloadPopupConfiguration SeasonalConstellationsDataConfiguration;
  static GenericReloadPopupConfiguration RanksDataConfiguration;
  static GenericReloadPopupConfiguration CollectablesTrophiesDataConfiguration;
  static GenericReloadPopupConfiguration CharmsErrorConfiguration;
};

}  // namespace qs::popups
