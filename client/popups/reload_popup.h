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

struct GenericReloadPopupConfigurations {
  static const GenericReloadPopupConfiguration SectorDataConfiguration;
  static const GenericReloadPopupConfiguration SeasonalConstellationsDataConfiguration;
  static const GenericReloadPopupConfiguration RanksDataConfiguration;
  static const GenericReloadPopupConfiguration CollectablesTrophiesDataConfiguration;
  static const GenericReloadPopupConfiguration CharmsErrorConfiguration;
};

}  // namespace qs::popups
