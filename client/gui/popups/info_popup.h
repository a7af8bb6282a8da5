#pragma once

#include <string>

#include "base/callback.h"

namespace qs::popups {

// The text keys and buttons of an information popup.
struct InfoPopupConfiguration {
  std::string Title;
  std::string Message;
  std::string OkButtonText;
  std::string CancelButtonText;
  bool HasOkButton = false;
  bool HasCancelButton = false;
};

// The payload of the popup.
struct InfoPopupViewModel {
  InfoPopupConfiguration Configuration;
  Action AcceptAction = nullptr;  // if set, the OK button calls it instead of closing the popup
};

struct BetWarningConfiguration {
  static const InfoPopupConfiguration PopupConfiguration;
};

struct GenericInfoPopupConfigurations {
  // The backend refused a collect request because another one was in progress.
  static const InfoPopupConfiguration CollectConcurrentRequestInfoConfiguration;
};

}  // namespace qs::popups
