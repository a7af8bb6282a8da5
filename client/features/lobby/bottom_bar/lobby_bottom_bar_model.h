#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/lobby_modules/forward.h"
#include "base/collections/bindable_property.h"
#include "base/event.h"

namespace qs::lobby {

// Which features the backend lists for the lobby's bottom bar, and whether the bar is shown.
class ILobbyBottomBarModel {
 public:
  virtual ~ILobbyBottomBarModel() = default;

  Event<> OnReloadFeatureButtons;
  Event<> OnUpdated;  // the lists have arrived

  // Requests the lists. If the request fails, a built-in list of features is used.
  virtual void Startup() = 0;

  // Names are case-sensitive. Returns null for a feature that is not listed.
  virtual std::shared_ptr<api::lobby_modules::ILobbyModuleData> GetFeatureData(
      const std::string& featureName) const = 0;
  virtual std::vector<std::string> GetFeatureNames() const = 0;
  virtual std::vector<std::string> GetOfferNames() const = 0;
  virtual bool IsFeatureEnabled(const std::string& featureName) const = 0;

  // Asks the bar to create all its buttons again.
  virtual void ReloadFeatureButtons() = 0;

  // A soft restart shows the bar again.
  virtual void SetBottomBarDisplayStatus(bool isShown) = 0;
  virtual collections::IBindableProperty<bool>& DisplayBottomBar() = 0;
};

}  // namespace qs::lobby
