#pragma once

#include "base/object.h"

namespace qs::notifications {

// What a banner tells the player in passing. Its exact type says which banner, so make it with Make.
class INotification : public Object {};

}  // namespace qs::notifications
