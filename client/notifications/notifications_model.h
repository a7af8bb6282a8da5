#pragma once

#include <memory>

#include "base/object.h"

namespace qs::notifications {

// What a banner tells the player in passing. Its exact type says which banner, so make it with Make.
class INotification : public Object {};

// Keeps notifications until the screen has room for a banner.
class INotificationsModel {
 public:
  virtual ~INotificationsModel() = default;
  virtual void Queue(std::shared_ptr<INotification> notification) = 0;
};

}  // namespace qs::notifications
