#pragma once

#include <string>
#include <utility>

#include "base/callback.h"

namespace qs::popups {

// The text keys of the popup shown when data failed to load.
struct GenericReloadPopupConfiguration {
  std::string Title;
  std::string Description;
  std::string ButtonText;
  std::string Uid;  // shown untranslated
};

// The payload of the popup: the button's action and the texts.
using ReloadPopupPayload = std::pair<Action, GenericReloadPopupConfiguration>;

// A feature can fill in its error id before it opens the popup.
struct GenericReloadPopupConfigurations {
  static GenericReloadPopupConfiguration SectorDataConfiguration;
  static GenericReloadPopupConfiguration SeasonalConstellationsDataConfiguration;
  static GenericReloadPopupConfiguration RanksDataConfiguration;
  static GenericReloadPopupConfiguration CollectablesTrophiesDataConfiguration;
  static GenericReloadPopupConfiguration CharmsErrorConfiguration;
};

}  // namespace qs::popups
