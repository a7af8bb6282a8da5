#pragma once

#include <string>

namespace qs::offers {

enum class DealsMenuNotificationState { UnSeen, Opened };

// Remembers which offers the player has opened.
class IDealsMenuNotificationModel {
 public:
  virtual ~IDealsMenuNotificationModel() = default;

  virtual DealsMenuNotificationState GetDealsMenuNotificationState(const std::string& offerId) const = 0;
  virtual void SetDealsMenuNotificationStateToOpened(const std::string& offerId) = 0;
};

}  // namespace qs::offers
