#pragma once

#include <string>

#include "base/callback.h"

namespace qs::popups {

// The texts, by their keys, and the buttons of a popup that tells something.
struct InfoPopupConfiguration {
  std::string Title;
  std::string Message;
  std::string OkButtonText;
  std::string CancelButtonText;
  bool HasOkButton = false;
  bool HasCancelButton = false;
};

// What the popup is opened with.
struct InfoPopupViewModel {
  InfoPopupConfiguration Configuration;
  Action AcceptAction = nullptr;
};

struct GenericInfoPopupConfigurations {
  // The backend refused a collection, since another one was running.
  static const InfoPopupConfiguration CollectConcurrentRequestInfoConfiguration;
};

}  // namespace qs::popups
