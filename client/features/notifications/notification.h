#pragma once

#include "base/object.h"

namespace qs::notifications {

// The content of a banner. Its exact type selects the banner, so create it with Make.
class INotification : public Object {};

}  // namespace qs::notifications
